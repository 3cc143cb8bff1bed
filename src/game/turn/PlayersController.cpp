#include "game/turn/PlayersController.h"

#include "game/turn/Bot.h"
#include "profile/LevelSettings.h"
#include "sound/PlaybackController.h"

namespace game
{

PlayersController::PlayersController(GameContext& game, DicesController& dices, MovesController& moves,
    RollDicesController& rollDices, PlayersContainer& players)
    : m_game(game), m_dices(dices), m_moves(moves), m_rollDices(rollDices), m_players(players)
{
    GameEvents& events = game.Events;

    m_subscriptions.Listen(
        events.FirstMove.PlayerSelected, [this](const auto& data) { OnPlayerSelected(data); });
    m_subscriptions.Listen(events.OnRollDices,
        [this]
        {
            m_dices.ThrowRandomDices(*m_activePlayer);
            m_moves.SetPlayableDices(*m_activePlayer);
        });
    m_subscriptions.Listen(events.Dices.AnimationFinished, [this] { OnThrowShown(); });
    m_subscriptions.Listen(events.Board.AfterPlayerMovePart, [this] { UpdateMovesAndDices(); });
    m_subscriptions.Listen(events.Board.AfterPlayerMove, [this] { OnPlayerMoved(); });
    m_subscriptions.Listen(events.Undo.StepBack,
        [this](const StepBackEventData& data)
        {
            OnStepBack(data);
            m_game.Events.Players.StepBack.Raise(data);
        });
    m_subscriptions.Listen(
        events.Undo.StepPartBack, [this](const StepBackEventData& data) { OnStepBack(data); });
    m_subscriptions.Listen(events.EndTurn.MoveFinished, [this](const auto&) { OnMoveFinished(); });
    m_subscriptions.Listen(events.Finish.GameFinished, [this](const auto&) { OnGameFinished(); });
    m_subscriptions.Listen(game.Views.NoPossibleTurns.OnBeforeHide(),
        [this]
        {
            if (m_activePlayer) ChangePlayer();
        });
    m_subscriptions.Listen(game.Views.Board.CheckerLanded(),
        [this](OwnerTypes)
        {
            if (m_activePlayer && m_activePlayer->CountsAs() == PlayerTypes::User &&
                !m_activePlayer->IsActivated() && !m_isAutocompleteOn)
                sound::PlaybackController::PlaySound(sound::SoundType::GameYourTurn);
        });
}

void PlayersController::OnPlayerSelected(const PlayerSelectedEventData& data)
{
    m_activePlayer = &m_players.GetPlayer(data.OwnerType);
    const profile::ThrownDicesData& stored = m_game.Profile.LevelSettings.ThrownDicesData();
    if (data.IsFirstMove || !stored.HasProgress())
        m_dices.PlayFirstMoveDicesAnimation(*m_activePlayer);
    else
        m_dices.ThrowDices(*m_activePlayer, stored);
    m_moves.SetPlayableDices(*m_activePlayer);
}

void PlayersController::OnThrowShown()
{
    if (!m_activePlayer) return;

    UpdateMovesAndDices();
    if (m_activePlayer->HasPossibleMove())
    {
        if (m_activePlayer->CountsAs() == PlayerTypes::User) ApplyScheduledAutocomplete();
        return ActivatePlayer();
    }

    m_game.Hints.OnNoPossibleTurns(*m_activePlayer,
        [this]
        {
            const bool isUser = m_activePlayer->CountsAs() == PlayerTypes::User;
            m_game.Events.Players.NoPossibleTurns.Raise(*m_activePlayer);
            m_game.Views.NoPossibleTurns.PlayAnimation(isUser, [] {});
        });
}

void PlayersController::OnPlayerMoved()
{
    UpdateMovesAndDices();
    if (m_activePlayer->CountsAs() == PlayerTypes::User && ApplyScheduledAutocomplete()) ActivatePlayer();
    if (!m_activePlayer->HasPossibleMove()) m_game.Events.Players.MovesEnded.Raise(false);
}

void PlayersController::OnStepBack(const StepBackEventData& data)
{
    m_activePlayer->UpdateMoves(m_moves);
    const Motion motion = m_game.Params.IsNewOnboardingEnabled() ? Motion::Animated : Motion::Instant;
    if (!data.IsUndoAll) m_dices.UpdateDroppedDicesViews(*m_activePlayer, motion);
}

void PlayersController::OnMoveFinished()
{
    ApplyScheduledAutocomplete();
    ChangePlayer();
}

void PlayersController::OnGameFinished()
{
    m_subscriptions.End();
    if (m_activePlayer) std::exchange(m_activePlayer, nullptr)->SetIsActivated(false);
}

void PlayersController::ActivatePlayer()
{
    m_game.Events.Players.BeforeActivatePlayer.Raise(*m_activePlayer);
    m_activePlayer->SetIsActivated(true);
    m_game.Events.Players.AfterActivatePlayer.Raise();
}

void PlayersController::ChangePlayer()
{
    m_activePlayer->SetIsActivated(false);
    m_activePlayer = &OppositePlayer();
    m_dices.HideDicesBeforeThrowRandomDices(
        *m_activePlayer, m_game.Params.IsRollButtonEnabled() ? Motion::Animated : Motion::Instant);
    m_game.Events.Players.AfterTurn.Raise();

    const auto* bot = dynamic_cast<const Bot*>(m_activePlayer);
    if (!bot || !bot->IsWaitingForUserCubeDecision) RollDices();
}

void PlayersController::RollDices()
{
    if (m_activePlayer) m_rollDices.RollDices(*m_activePlayer);
}

void PlayersController::UpdateMovesAndDices(Motion motion)
{
    m_activePlayer->UpdateMoves(m_moves);
    m_dices.UpdateDroppedDicesViews(*m_activePlayer, motion);
}

void PlayersController::ScheduleAutocompleteSetup(bool isEnabled)
{
    m_game.Events.Players.BeforeScheduleAutocompleteSetup.Raise(isEnabled);
    m_isAutocompleteOn = isEnabled;
    m_scheduledAutocomplete = isEnabled;
    const bool isUserMoving =
        m_activePlayer && m_activePlayer->PlayedBy() == PlayerTypes::User && m_activePlayer->IsActivated();
    if (!isUserMoving) return;

    if (!m_activePlayer->HasPossibleMove())
        m_game.Events.Players.MovesEnded.Raise(true);
    else if (ApplyScheduledAutocomplete())
        ActivatePlayer();
}

bool PlayersController::ApplyScheduledAutocomplete()
{
    const auto scheduled = std::exchange(m_scheduledAutocomplete, std::nullopt);
    return scheduled && SetAutocompleteBot(*scheduled);
}

bool PlayersController::SetAutocompleteBot(bool isEnabled)
{
    const PlayerTypes wanted = isEnabled ? PlayerTypes::Bot : PlayerTypes::User;
    if (m_players.GetPlayer(m_game.Data.UserColor).PlayedBy() == wanted) return false;

    const OwnerTypes active = m_activePlayer->OwnerType();
    const DroppedDices dices = m_activePlayer->DroppedDices;
    m_players.CreatePlayers(isEnabled ? GameplayType::Autocomplete : GameplayType::PvB);
    m_activePlayer = &m_players.GetPlayer(active);
    m_activePlayer->DroppedDices = dices;
    if (!dices.Dices.empty()) UpdateMovesAndDices();
    return true;
}

} // namespace game
