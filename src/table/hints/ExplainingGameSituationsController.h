#pragma once

#include "table/hints/GameSituationController.h"

namespace table
{

/// Explains rules when they come up. The game asks it at each step, and goes on when nothing has to be
/// explained, or when it was read. Until it has the game it is idle.
class ExplainingGameSituationsController final : public game::IExplainingGameSituationsController
{
public:
    /// The game is made, and hasn't begun.
    void Init(const GameSituationsSharedData& shared);
    bool IsAnySituationRunning() const override;

    void OnFirstDiceThrow(Continue goOn) override;
    void OnDoMove(game::CheckerHolder& to, Continue goOn) override;
    void OnNoPossibleTurns(game::PlayerBase& player, Continue goOn) override;
    void OnEndTurn(Continue goOn) override;
    void OnBeforeBotMove(Continue goOn) override;
    void StationViewOnClicked(game::CheckerHolder& station, Continue goOn) override;
    void OnDiceCanNotBeUsedAfterMove(game::Dice& dice) override;

private:
    /// The first situation that is active gets the rest of the game's step; false when there is none.
    bool Explain(GameSituationHook hook, const GameSituationMoment& moment, Continue goOn = {});
    void ExplainOrGoOn(GameSituationHook hook, const GameSituationMoment& moment, const Continue& goOn);

    std::optional<GameSituationsSharedData> m_shared;
    std::vector<std::unique_ptr<GameSituationController>> m_situations;
    engine::Subscriptions m_subscriptions;
};

} // namespace table
