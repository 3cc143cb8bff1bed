#include "game/turn/BoardController.h"

#include "engine/Signal.h"

namespace game
{

namespace
{

constexpr float DelayBetweenCheckerMoves = 0.2f; // seconds

Station* AsStation(CheckerHolder& holder)
{
    return holder.Location() == CheckerLocation::Station ? &static_cast<Station&>(holder) : nullptr;
}

const Step* GetMoveStep(const Move& move, const CheckerHolder* holder)
{
    const auto found = std::ranges::find(move.To, holder, &Step::Holder);
    return found != move.To.end() ? &*found : nullptr;
}

} // namespace

BoardController::BoardController(GameContext& game) : m_game(game)
{
    GameEvents& events = game.Events;
    m_subscriptions.Listen(
        events.Players.BeforeActivatePlayer, [this](PlayerBase& player) { SetCurrentPlayer(player); });
    m_subscriptions.Listen(events.Players.StepBack,
        [this](const StepBackEventData& data)
        {
            if (data.IsUndoAll) return;
            UnhighlightMove();
            HighlightMoveFromBar();
        });
    m_subscriptions.Listen(events.Undo.StepPartBack, [this](const auto&) { UnhighlightMove(); });
    m_subscriptions.Listen(events.Finish.GameFinished,
        [this](const auto&)
        {
            UnhighlightMove();
            m_isFinished = true;
        });
}

void BoardController::SetCurrentPlayer(PlayerBase& player)
{
    m_currentPlayer = &player;
    m_holderSelected =
        player.HolderSelected.Subscribe([this](CheckerHolder* holder) { PlayerOnHolderSelected(holder); });
    UnhighlightMove();
    HighlightMoveFromBar();
}

void BoardController::PlayerOnHolderSelected(CheckerHolder* holder)
{
    if (m_isFinished || IsDoingMoveWithSeparateSteps || !m_currentPlayer->HasPossibleMove()) return;

    const bool isOther = !holder || !m_selectedChecker || holder->LastChecker() != m_selectedChecker;
    const bool isMoved = MoveTo(holder);
    if (isMoved)
    {
        // Die by die, the move itself lights up the next one.
        if (!m_game.Rules.AreMovesDieByDie()) HighlightMoveFromBar();
        return;
    }

    if (m_highlightedMove && m_highlightedMove->From->Location() != CheckerLocation::Bar) UnhighlightMove();
    if (HighlightMoveFromBar())
    {
        if (isOther) m_game.Events.Board.SelectedHolderWithCheckerInBar.Raise(holder);
        return;
    }
    if (const Move* move = isOther ? GetMoveFromHolder(holder) : nullptr) HighlightMove(*move);
}

bool BoardController::CanMoveTo(const CheckerHolder* holder) const
{
    return holder && m_highlightedMove && GetMoveStep(*m_highlightedMove, holder);
}

bool BoardController::MoveTo(CheckerHolder* holder)
{
    if (!CanMoveTo(holder)) return false;

    const Move move = *m_highlightedMove;
    const Step step = *GetMoveStep(move, holder);
    // First: a short move is over within the call, and what it lights up has to stay.
    UnhighlightMove();
    m_game.Hints.OnDoMove(*holder,
        [this, move, step]
        {
            if (move.From->LastChecker()) m_game.Scene.StartRoutine(DoMoveTo(move, step));
        });
    return true;
}

const Move* BoardController::GetMoveFromHolder(const CheckerHolder* holder) const
{
    const auto found = std::ranges::find(m_currentPlayer->Moves, holder, &Move::From);
    return found != m_currentPlayer->Moves.end() ? &*found : nullptr;
}

void BoardController::HighlightMove(Move move)
{
    if (m_currentPlayer->PlayedBy() == PlayerTypes::User)
    {
        Station* station = AsStation(*move.From);
        if (station) station->SetState(StationStates::Selected);
        SelectChecker(*move.From, !station || station->IsBottom());
        for (const Step& step : move.To)
            step.Holder->Highlight(true);
        for (const Step& step : move.Busy)
            AsStation(*step.Holder)->SetState(StationStates::ImpossibleMove);
    }
    m_highlightedMove = std::move(move);
}

void BoardController::UnhighlightMove()
{
    if (!m_highlightedMove) return;

    const Move move = *std::exchange(m_highlightedMove, std::nullopt);
    move.From->Highlight(false);
    DeselectChecker();
    for (const Step& step : move.To)
        step.Holder->Highlight(false);
    for (const Step& step : move.Busy)
        step.Holder->Highlight(false);
}

void BoardController::SelectChecker(CheckerHolder& holder, bool isBottomStation)
{
    Checker* checker = holder.LastChecker();
    if (!checker || checker == m_selectedChecker) return;

    DeselectChecker();
    m_selectedChecker = checker;
    checker->Select(isBottomStation, true);
    m_game.Events.Board.CheckerSelected.Raise(*checker);
}

void BoardController::DeselectChecker()
{
    if (!m_selectedChecker) return;

    const Station* station = AsStation(*m_selectedChecker->Holder);
    std::exchange(m_selectedChecker, nullptr)->Select(!station || station->IsBottom(), false);
}

bool BoardController::HighlightMoveFromBar()
{
    if (!m_currentPlayer || !m_currentPlayer->HasPossibleMove()) return false;

    const Move& move = m_currentPlayer->Moves.front();
    if (move.From->Location() != CheckerLocation::Bar) return false;

    HighlightMove(move);
    return true;
}

void BoardController::UnselectChecker()
{
    if (m_selectedChecker && AsStation(*m_selectedChecker->Holder)) UnhighlightMove();
}

engine::Routine BoardController::DoMoveTo(Move move, Step step)
{
    const OwnerTypes side = m_currentPlayer->OwnerType();
    GameEvents& events = m_game.Events;
    events.Board.BeforePlayerMove.Raise({side, int(step.Dices.size())});

    const bool isDieByDie = m_game.Rules.AreMovesDieByDie();
    if (isDieByDie)
    {
        IsDoingMoveWithSeparateSteps = true;
        co_await DoMoveWithSeparateSteps(move, step);
    }
    else
        DoWholeMove(move, step);

    events.Board.CheckerMoved.Raise({side, *move.From, *step.Holder, false, step.Dices});
    if (step.Holder->Location() == CheckerLocation::Home && m_game.Board.Home(side).IsFull())
        events.Board.LastCheckerMovedToHome.Raise(side);
    events.Board.AfterPlayerMove.Raise();

    IsDoingMoveWithSeparateSteps = false;
    if (isDieByDie && !m_isFinished) HighlightMoveFromBar();
}

void BoardController::DoWholeMove(const Move& move, const Step& step)
{
    int pips = 0;
    for (std::size_t i = 0; i < step.Dices.size(); ++i)
    {
        pips += step.Dices[i];
        BeatOpponentChecker(&GetLanding(*move.From, pips), std::span(step.Dices).first(i + 1));
    }
    step.Holder->AddChecker(move.From->RemoveChecker(), Motion::Animated, MoveSound::Played);
    m_currentPlayer->DroppedDices.RemoveValues(step.Dices);
}

engine::Routine BoardController::DoMoveWithSeparateSteps(Move move, Step step)
{
    CheckerHolder* source = move.From;
    for (std::size_t i = 0; i < step.Dices.size(); ++i)
    {
        const int dice = step.Dices[i];
        CheckerHolder& landing = GetLanding(*source, dice);
        BeatOpponentChecker(&landing, std::span(step.Dices).first(i + 1));

        Checker& checker = source->RemoveChecker();
        source = &landing;
        const bool isLast = i + 1 == step.Dices.size();
        const engine::Signal landed;
        if (isLast)
            landing.AddChecker(checker, Motion::Animated, MoveSound::Played);
        else
            static_cast<Station&>(landing).AddTemporaryChecker(checker, MoveSound::Played, landed.Raiser());
        m_currentPlayer->DroppedDices.RemoveValue(dice);
        if (isLast) co_return;

        m_game.Events.Board.AfterPlayerMovePart.Raise();
        co_await landed;
        co_await engine::Seconds(DelayBetweenCheckerMoves);
    }
}

/// A checker that stands alone where another lands is hit, also on the way.
void BoardController::BeatOpponentChecker(CheckerHolder* holder, std::span<const int> usedDices)
{
    const OwnerTypes side = m_currentPlayer->OwnerType();
    const OwnerTypes opponent = GetOppositeOwnerType(side);
    if (holder->Location() != CheckerLocation::Station || !holder->HasOnly(opponent)) return;

    Bar& bar = m_game.Board.Bar(opponent);
    bar.AddChecker(holder->RemoveChecker(), Motion::Animated, MoveSound::Played);
    m_game.Events.Board.CheckerMoved.Raise({side, *holder, bar, true, {usedDices.begin(), usedDices.end()}});
}

CheckerHolder& BoardController::GetLanding(const CheckerHolder& from, int pips) const
{
    const OwnerTypes side = m_currentPlayer->OwnerType();
    Station* station = m_game.Board.FindStation(from.Id() + DirectionOf(side) * pips);
    return station ? static_cast<CheckerHolder&>(*station) : m_game.Board.Home(side);
}

} // namespace game
