#pragma once

#include "game/bot/BotMovesSystem.h"
#include "game/cube/BotCubeLogic.h"
#include "game/turn/PlayerBase.h"

namespace game
{

/// A computer that plans its turn at once and plays it like somebody who taps, after a little thought for
/// each move.
class Bot final : public PlayerBase
{
public:
    Bot(GameContext& game, OwnerTypes owner, PlayerTypes countsAs,
        std::unique_ptr<IBotScoreSystem> scoreSystem, std::unique_ptr<IBotCubeLogic> cubeLogic)
        : PlayerBase(owner, PlayerTypes::Bot, countsAs), m_game(game), m_scoreSystem(std::move(scoreSystem)),
          m_cubeLogic(std::move(cubeLogic))
    {
    }
    ~Bot() override { m_moving.Stop(); }

    /// Seconds of thought, each time others.
    static float DelayBeforeMove();

    /// The first call of a turn plans it; each later one takes the move off that was played.
    void UpdateMoves(MovesController& movesController) override;
    bool CanOfferCube() const override { return m_cubeLogic->CanOfferCube(); }
    bool CanAcceptCube() const { return m_cubeLogic->CanAcceptCube(); }

    /// Nothing is moved while the user thinks about the computer's double.
    bool IsWaitingForUserCubeDecision = false;

private:
    void OnActivated() override;
    void OnDeactivated() override;
    void PlanTurn();
    void RemoveUnusedDices(const MovesSequence& sequence);
    void DoMove();
    engine::Routine CoDoMove(float delay);

    GameContext& m_game;
    std::unique_ptr<IBotScoreSystem> m_scoreSystem;
    std::unique_ptr<IBotCubeLogic> m_cubeLogic;
    BotMovesSystem m_movesSystem{*m_scoreSystem};
    bool m_isTurnPlanned = false;
    engine::RoutineHandle m_moving;
    std::array<engine::Subscription, 3> m_subscriptions;
};

} // namespace game
