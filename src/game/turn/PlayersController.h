#pragma once

#include "engine/Subscriptions.h"
#include "game/dices/DicesController.h"
#include "game/turn/MovesController.h"
#include "game/turn/PlayersContainer.h"
#include "game/turn/RollDicesController.h"

namespace game
{

/// The cycle of turns: who is next, when the dice are thrown, and when a player may act.
class PlayersController
{
public:
    PlayersController(GameContext& game, DicesController& dices, MovesController& moves,
        RollDicesController& rollDices, PlayersContainer& players);

    /// None until it is known who begins, and when the game is over.
    PlayerBase* ActivePlayer() const { return m_activePlayer; }
    PlayerBase& OppositePlayer() const { return m_players.GetOppositePlayer(m_activePlayer->OwnerType()); }
    void RollDices();

    /// A computer plays on for the user, or gives their side back: at once, or as soon as the turn allows it.
    void ScheduleAutocompleteSetup(bool isEnabled);

private:
    void OnPlayerSelected(const PlayerSelectedEventData& data);
    void OnThrowShown();
    void OnPlayerMoved();
    void OnStepBack(const StepBackEventData& data);
    void OnMoveFinished();
    void OnGameFinished();

    void ActivatePlayer();
    void ChangePlayer();
    void UpdateMovesAndDices(Motion motion = Motion::Instant);
    /// Whether the players were changed.
    bool ApplyScheduledAutocomplete();
    bool SetAutocompleteBot(bool isEnabled);

    GameContext& m_game;
    DicesController& m_dices;
    MovesController& m_moves;
    RollDicesController& m_rollDices;
    PlayersContainer& m_players;
    PlayerBase* m_activePlayer = nullptr;
    std::optional<bool> m_scheduledAutocomplete;
    bool m_isAutocompleteOn = false;
    engine::Subscriptions m_subscriptions;
};

} // namespace game
