#include "game/turn/Bot.h"

#include "engine/Host.h"
#include "game/GameContext.h"

namespace game
{

/// What is only seen must not change the dice of a seed.
float Bot::DelayBeforeMove()
{
    constexpr float MinMoveDelay = 0.5f, MaxMoveDelay = 1;

    return engine::Host::Current().ShowChance().Range(MinMoveDelay, MaxMoveDelay);
}

void Bot::UpdateMoves(MovesController&)
{
    if (DroppedDices.Dices.empty())
    {
        Moves.clear();
        m_isTurnPlanned = false;
    }
    else if (m_isTurnPlanned && !Moves.empty())
        Moves.erase(Moves.begin());
    else
        PlanTurn();
}

void Bot::PlanTurn()
{
    const HitsRule hitsRule = m_game.Rules.IsSecondHitAllowed() ? HitsRule::Any : HitsRule::AtMostOne;
    const MovesSequence sequence =
        m_movesSystem.GetMovesSequence(m_game.Board.ToPosition(OwnerType()), DroppedDices.Dices, hitsRule);
    Moves.clear(); // another player's, when the computer takes over in the middle of a turn
    m_isTurnPlanned = true;
    for (const BotMove& move : sequence.Moves)
        Moves.push_back({&m_game.Board.HolderOf(OwnerType(), move.From),
            {{&m_game.Board.HolderOf(OwnerType(), move.To), {move.Dice}}}});
    if (!sequence.WasHomeFullAfterMoves) RemoveUnusedDices(sequence);
}

void Bot::RemoveUnusedDices(const MovesSequence& sequence)
{
    auto unused = DroppedDices.Dices;
    for (const BotMove& move : sequence.Moves)
        unused.erase(std::ranges::find(unused, move.Dice));
    for (const int value : unused)
    {
        DroppedDices.RemoveValue(value);
        DroppedDices.CanNotUseDices.push_back(value);
    }
}

void Bot::OnActivated()
{
    m_subscriptions = {m_game.Views.Board.CheckerLanded().Subscribe(
                           [this](OwnerTypes owner)
                           {
                               if (owner == OwnerType() && IsActivated()) DoMove();
                           }),
        m_game.Events.Board.AfterPlayerMove.Subscribe(
            [this]
            {
                if (DroppedDices.Dices.empty()) SetIsActivated(false);
            }),
        m_game.Events.Finish.GameFinished.Subscribe([this](const auto&) { SetIsActivated(false); })};
    DoMove();
}

void Bot::OnDeactivated()
{
    for (engine::Subscription& subscription : m_subscriptions)
        subscription.End();
    m_moving.Stop();
}

void Bot::DoMove()
{
    m_game.Hints.OnBeforeBotMove(
        [this]
        {
            m_moving.Stop();
            m_moving = m_game.Scene.StartRoutine(CoDoMove(DelayBeforeMove()));
        });
}

engine::Routine Bot::CoDoMove(float delay)
{
    while (IsWaitingForUserCubeDecision)
        co_await engine::NextFrame();
    co_await engine::Seconds(delay);
    if (!IsActivated() || Moves.empty()) co_return;

    const Move move = Moves.front();
    if (move.From->Location() != CheckerLocation::Bar) Select(move.From);
    Select(move.To.front().Holder);
}

} // namespace game
