#include "game/turn/UndoController.h"

#include "engine/Signal.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "sound/PlaybackController.h"

namespace game
{

using sound::PlaybackController;
using sound::SoundType;

namespace
{

constexpr float DelayBetweenSteps = 0.2f; // seconds

} // namespace

UndoController::UndoController(GameContext& game, BoardController& board) : m_game(game), m_board(board)
{
    GameEvents& events = game.Events;
    IBoardButton& button = game.Views.Undo;

    m_subscriptions.Listen(button.Clicked(), [this] { OnPress(); });
    m_subscriptions.Listen(
        button.DisabledClicked(), [this] { m_game.Events.Undo.UndoDisabledButtonClicked.Raise(); });
    m_subscriptions.Listen(
        events.Players.BeforeActivatePlayer, [this](PlayerBase& player) { OnBeforeActivatePlayer(player); });

    // Also what a computer plays for the user is theirs to take back.
    const auto isTracking = [this]
    { return m_activePlayer && m_activePlayer->CountsAs() == PlayerTypes::User; };
    m_subscriptions.Listen(events.Board.BeforePlayerMove,
        [this, isTracking](const BeforePlayerMoveEventData& data)
        {
            if (!isTracking()) return;
            if (m_game.Rules.AreMovesDieByDie()) m_game.Views.Undo.Enable(data.MovesCount == 1);
            m_moves.push_back({m_activePlayer->DroppedDices, {}});
        });
    m_subscriptions.Listen(events.Board.CheckerMoved,
        [this, isTracking](const CheckerMovedEventData& data)
        {
            if (isTracking() && !m_moves.empty())
                m_moves.back().Steps.push_back({&data.From, &data.To, data.UsedDices});
        });
    m_subscriptions.Listen(events.Board.AfterPlayerMove,
        [this]
        {
            if (IsUserPlaying()) m_game.Views.Undo.Enable(true);
        });
    m_subscriptions.Listen(events.EndTurn.MoveFinished,
        [this](const auto&)
        {
            m_moves.clear();
            if (IsUserPlaying()) m_game.Views.Undo.Show(false);
        });
    m_subscriptions.Listen(
        events.Board.LastCheckerMovedToHome, [&button](OwnerTypes) { button.Show(false); });
    m_subscriptions.Listen(events.Finish.GameFinished,
        [this](const auto&)
        {
            m_game.Views.Undo.Show(false);
            m_subscriptions.End();
        });
}

void UndoController::OnBeforeActivatePlayer(PlayerBase& player)
{
    m_activePlayer = &player;
    if (IsUserPlaying()) m_game.Views.Undo.SetParent(player.OwnerType());
    m_game.Views.Undo.Enable(!m_moves.empty());
    m_game.Views.Undo.Show(IsUserPlaying());
}

void UndoController::OnPress()
{
    if (m_game.Views.Board.IsAnyCheckerMoving() || m_board.IsDoingMoveWithSeparateSteps || m_moves.empty())
        return;

    auto& settings = m_game.Profile.GameSettings;
    const bool isLimited = m_game.Params.IsUndoRewardedEnabled() && settings.IsAdsEnabled;
    if (isLimited && settings.UndoCount <= 0) return OfferMore();

    Undo();
    if (isLimited) settings.UndoCount += -1;
}

void UndoController::OfferMore()
{
    m_game.Views.Undo.Enable(false);
    m_game.Rewards.Offer("game_undo", [this] { m_game.Views.Undo.Enable(!m_moves.empty()); });
}

void UndoController::Undo()
{
    if (m_game.Rules.AreMovesDieByDie())
        m_game.Scene.StartRoutine(UndoWithSeparateSteps());
    else
        UndoAtOnce();
    m_game.Profile.LevelSettings.UndoUsed += 1;
    m_game.Profile.RoundSettings.UndoUsed += 1;
}

void UndoController::UndoAtOnce()
{
    const HistoryMove move = std::move(m_moves.back());
    m_moves.pop_back();
    m_activePlayer->DroppedDices = move.DroppedDices;
    for (const HistoryStep& step : move.Steps | std::views::reverse)
        step.From->AddChecker(step.To->RemoveChecker(), Motion::Animated, MoveSound::Played);
    PlaybackController::PlaySound(SoundType::BtnUndoMove);
    Finish();
}

engine::Routine UndoController::UndoWithSeparateSteps()
{
    const OwnerTypes side = m_activePlayer->OwnerType();
    const HistoryMove move = std::move(m_moves.back());
    m_moves.pop_back();
    const auto own = std::ranges::find_if(
        move.Steps, [side](const HistoryStep& step) { return step.To->OwnerType() == side; });
    if (own == move.Steps.end()) co_return Finish();

    m_board.IsDoingMoveWithSeparateSteps = true;
    m_game.Views.Undo.Enable(false);

    CheckerHolder* holder = own->To;
    for (std::size_t i = own->UsedDices.size(); i-- > 0;)
    {
        PlaybackController::PlaySound(SoundType::BtnUndoMove);
        Checker& checker = holder->RemoveChecker();
        // Borne off with more than it needed, a checker hasn't come from as far as the die says.
        Station* station = m_game.Board.FindStation(holder->Id() - DirectionOf(side) * own->UsedDices[i]);
        const bool isStart = i == 0;
        holder = isStart ? own->From : station;

        const engine::Signal landed;
        if (isStart)
            holder->AddChecker(checker, Motion::Animated, MoveSound::Silent, landed.Raiser());
        else
            station->AddTemporaryChecker(checker, MoveSound::Silent, landed.Raiser());

        m_activePlayer->DroppedDices.Dices.push_back(own->UsedDices[i]);
        for (const HistoryStep& hit : move.Steps | std::views::reverse)
            if (hit.To->Location() == CheckerLocation::Bar && hit.UsedDices.size() == i + 1)
                hit.From->AddChecker(hit.To->RemoveChecker(), Motion::Animated, MoveSound::Silent);
        if (isStart) break;

        m_game.Events.Undo.StepPartBack.Raise({!m_moves.empty(), false});
        co_await landed;
        co_await engine::Seconds(DelayBetweenSteps);
    }
    m_activePlayer->DroppedDices = move.DroppedDices;
    m_board.IsDoingMoveWithSeparateSteps = false;
    Finish();
}

void UndoController::Finish()
{
    m_game.Views.Undo.Enable(!m_moves.empty());
    m_game.Events.Undo.StepBack.Raise({!m_moves.empty(), false});
}

bool UndoController::IsUserPlaying() const
{
    return m_activePlayer && m_activePlayer->PlayedBy() == PlayerTypes::User;
}

} // namespace game
