#pragma once

#include "game/board/PipsLeft.h"
#include "game/bot/ScoreSystemFactory.h"
#include "game/cube/CubeConfig.h"
#include "game/turn/PlayerBase.h"

namespace game
{

/// The two players of a game.
class PlayersContainer
{
public:
    PlayersContainer(GameContext& game, const PipsLeft& pipsLeft, const CubeConfig& cubeConfig);

    /// In place of the present ones. These end, but outlive the calls that they are in the middle of.
    void CreatePlayers(GameplayType type);

    PlayerBase& GetPlayer(OwnerTypes owner) { return *m_players[owner == OwnerTypes::White ? 0 : 1]; }
    PlayerBase& GetOppositePlayer(OwnerTypes owner) { return GetPlayer(GetOppositeOwnerType(owner)); }

private:
    std::unique_ptr<PlayerBase> MakeUser(OwnerTypes owner);
    std::unique_ptr<PlayerBase> MakeBot(OwnerTypes owner);
    std::unique_ptr<PlayerBase> MakeAutocompleteBot(OwnerTypes owner);

    GameContext& m_game;
    const PipsLeft& m_pipsLeft;
    const CubeConfig& m_cubeConfig;
    ScoreSystemFactory m_scoreSystems;
    std::array<std::unique_ptr<PlayerBase>, 2> m_players;
    std::vector<std::unique_ptr<PlayerBase>> m_formerPlayers;
};

} // namespace game
