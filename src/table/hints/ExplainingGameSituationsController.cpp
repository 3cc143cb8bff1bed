#include "table/hints/ExplainingGameSituationsController.h"

namespace table
{

using enum GameSituationHook;

void ExplainingGameSituationsController::Init(const GameSituationsSharedData& shared)
{
    m_shared.emplace(shared);
    for (GameSituation& situation : FindGameSituations(shared))
        m_situations.push_back(GameSituationController::Create(*m_shared, std::move(situation)));

    game::GameEvents& events = shared.Game.Events();
    m_subscriptions.Listen(events.Players.BeforeActivatePlayer,
        [this](game::PlayerBase& player)
        {
            m_shared->WasUserHomeOpen = m_shared->IsUserHomeOpen();
            Explain(BeforeActivatePlayer, {.Player = &player});
        });
    m_subscriptions.Listen(events.Board.CheckerSelected,
        [this](game::Checker& checker) { Explain(CheckerSelected, {.Checker = &checker}); });
    m_subscriptions.Listen(events.Board.SelectedHolderWithCheckerInBar,
        [this](game::CheckerHolder* holder) { Explain(SelectedHolderWithCheckerInBar, {.Holder = holder}); });
    m_subscriptions.Listen(
        shared.Window.View().Board().UserHome().OnHomeOpen, [this] { Explain(HomeOpen, {}); });
}

bool ExplainingGameSituationsController::IsAnySituationRunning() const
{
    return std::ranges::any_of(m_situations, [](const auto& situation) { return situation->IsRunning(); });
}

bool ExplainingGameSituationsController::Explain(
    GameSituationHook hook, const GameSituationMoment& moment, Continue goOn)
{
    const auto active = std::ranges::find_if(
        m_situations, [&](const auto& situation) { return situation->IsActive(hook, moment); });
    if (active == m_situations.end()) return false;

    (*active)->Run(moment, std::move(goOn));
    return true;
}

void ExplainingGameSituationsController::ExplainOrGoOn(
    GameSituationHook hook, const GameSituationMoment& moment, const Continue& goOn)
{
    if (!Explain(hook, moment, goOn) && goOn) goOn();
}

void ExplainingGameSituationsController::OnFirstDiceThrow(Continue goOn)
{
    ExplainOrGoOn(FirstDiceThrow, {}, goOn);
}

void ExplainingGameSituationsController::OnDoMove(game::CheckerHolder& to, Continue goOn)
{
    ExplainOrGoOn(DoMove, {.Holder = &to}, goOn);
}

void ExplainingGameSituationsController::OnNoPossibleTurns(game::PlayerBase& player, Continue goOn)
{
    ExplainOrGoOn(NoPossibleTurns, {.Player = &player}, goOn);
}

void ExplainingGameSituationsController::OnEndTurn(Continue goOn)
{
    ExplainOrGoOn(EndTurn, {}, goOn);
}

void ExplainingGameSituationsController::OnBeforeBotMove(Continue goOn)
{
    ExplainOrGoOn(BeforeBotMove, {}, goOn);
}

/// A tap that is explained is gone.
void ExplainingGameSituationsController::StationViewOnClicked(game::CheckerHolder& station, Continue goOn)
{
    if (!Explain(StationClicked, {.Holder = &station})) goOn();
}

void ExplainingGameSituationsController::OnDiceCanNotBeUsedAfterMove(game::Dice& dice)
{
    Explain(DiceCanNotBeUsed, {.Dice = &dice});
}

} // namespace table
