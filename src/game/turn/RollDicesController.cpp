#include "game/turn/RollDicesController.h"

#include "game/turn/PlayerBase.h"
#include "profile/SmallSettings.h"

namespace game
{

RollDicesController::RollDicesController(GameContext& game)
    : m_game(game), m_subscriptions{game.Views.Roll.Clicked().Subscribe([this] { Press(); }),
                        game.Events.Players.BeforeScheduleAutocompleteSetup.Subscribe(
                            [this](bool isActive)
                            {
                                m_isAutocompleteActive = isActive;
                                if (isActive) Press();
                            }),
                        game.Events.Finish.GameFinished.Subscribe(
                            [this](const auto&)
                            {
                                m_isWaiting = false;
                                m_game.Views.Roll.Show(false);
                            })}
{
}

void RollDicesController::RollDices(const PlayerBase& player)
{
    const bool isUser = player.CountsAs() == PlayerTypes::User;
    if (!m_game.Params.IsRollButtonEnabled() || !isUser || m_isAutocompleteActive)
        return m_game.Events.OnRollDices.Raise();

    m_isWaiting = true;
    m_game.Views.Roll.Enable(true);
    m_game.Views.Roll.Show(true);
}

void RollDicesController::Press()
{
    if (!std::exchange(m_isWaiting, false)) return;

    m_game.Profile.RollButtonSettings.WasTutorialCompleted = true;
    m_game.Views.Roll.Enable(false);
    m_game.Views.Roll.Show(false);
    m_game.Events.OnRollDices.Raise();
}

} // namespace game
