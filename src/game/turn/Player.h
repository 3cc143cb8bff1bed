#pragma once

#include "game/board/PipsLeft.h"
#include "game/cube/CubeConfig.h"
#include "game/turn/PlayerBase.h"

namespace game
{

/// The user, who taps on the board.
class Player final : public PlayerBase
{
public:
    Player(GameContext& game, const PipsLeft& pipsLeft, const CubeConfig& cubeConfig, OwnerTypes owner)
        : PlayerBase(owner, PlayerTypes::User, PlayerTypes::User), m_game(game), m_pipsLeft(pipsLeft),
          m_cubeConfig(cubeConfig)
    {
    }

    void UpdateMoves(MovesController& movesController) override;
    bool CanOfferCube() const override;

private:
    void OnActivated() override;
    void OnDeactivated() override { m_holderTapped.End(); }
    void OnHolderTapped(std::optional<int> id);

    GameContext& m_game;
    const PipsLeft& m_pipsLeft;
    const CubeConfig& m_cubeConfig;
    engine::Subscription m_holderTapped;
};

} // namespace game
