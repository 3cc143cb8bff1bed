#pragma once

#include "engine/Subscriptions.h"
#include "game/turn/PlayersController.h"
#include "profile/LevelSettings.h"

namespace game
{

class Bot;

/// The doubling cube of a match that is played with it. Where the dice are thrown by themselves, the user may
/// double after the throw and before the first move; where they have a button for the dice, before the throw.
class DoublingScoreController
{
public:
    DoublingScoreController(GameContext& game, PlayersController& players);

private:
    void SubscribeForThrownDices();
    void SubscribeForRollButton();

    bool CanBeDoubled() const;
    void ShowButton();
    void HideButton();
    /// Also in a turn that a computer plays for the user, or has begun for them, nobody doubles.
    void UpdateButton();

    void OfferOfBot();
    engine::Routine AskUser(Bot* bot);
    void OfferOfUser();
    engine::Routine AnswerOfBot(bool isAccepted);
    void ApplyAnswer(bool isAccepted);
    int NextCube() const { return m_game.Profile.LevelSettings.Cube * 2; }
    PlayerBase& Active() const { return *m_players.ActivePlayer(); }
    bool IsUserActive() const { return Active().PlayedBy() == PlayerTypes::User; }

    GameContext& m_game;
    PlayersController& m_players;
    bool m_wasMoveDone = false; ///< in this turn
    bool m_isGameFinished = false;
    engine::Subscriptions m_subscriptions;
};

} // namespace game
