#include "game/turn/AutocompleteController.h"

#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"

namespace game
{

namespace
{

constexpr float AutocompleteTimeScale = 3;

void SetTimeScale(float scale)
{
    engine::Host::Current().GameTime().SetScale(scale);
}

} // namespace

AutocompleteController::AutocompleteController(
    GameContext& game, PlayersController& players, const BoardController& board)
    : m_game(game), m_players(players), m_board(board)
{
    if (!game.Rules.HasAutocomplete()) return;

    IAutocompleteButton& button = game.Views.Autocomplete;
    button.Enable(false);
    UpdateButton();
    // Not while a lesson goes before the game: its counter would look out from under the text.
    m_subscriptions.Listen(game.Events.FirstMove.IntroFinished, [&button] { button.Show(true); });
    m_subscriptions.Listen(button.OnAutocompleteChanged(), [this](bool isActive) { OnPress(isActive); });
    m_subscriptions.Listen(game.Views.Board.CheckerLanded(), [this](OwnerTypes) { UpdateButton(); });
    m_subscriptions.Listen(game.Events.Undo.StepBack, [this](const auto&) { UpdateButton(); });
    m_subscriptions.Listen(game.Events.Finish.GameOver,
        [this]
        {
            m_isActivated = false;
            m_subscriptions.End();
            m_game.Views.Autocomplete.Enable(false);
            m_game.Views.Autocomplete.SetIsInProgress(false);
        });
}

AutocompleteController::~AutocompleteController()
{
    SetTimeScale(1);
}

void AutocompleteController::UpdateButton()
{
    const bool isEnabled = !m_game.Board.IsThereAnyIntersections();
    if (isEnabled != m_isButtonEnabled) m_game.Views.Autocomplete.Enable(m_isButtonEnabled = isEnabled);
}

void AutocompleteController::OnPress(bool isActive)
{
    if (isActive == m_isActivated) return;
    // The player mustn't change while one of its checkers is on its way.
    if (m_board.IsDoingMoveWithSeparateSteps) return m_game.Views.Autocomplete.SetIsInProgress(m_isActivated);

    auto& settings = m_game.Profile.GameSettings;
    if (!isActive || !m_game.Params.IsAutoCompleteRewardedEnabled() || !settings.IsAdsEnabled)
        return Switch(isActive);

    if (m_game.Profile.LevelSettings.AutocompleteUsed > 0) return Switch(true);
    if (settings.AutoCompleteCount > 0)
    {
        Switch(true);
        settings.AutoCompleteCount += -1;
        return;
    }

    m_game.Views.Autocomplete.Enable(m_isButtonEnabled = false);
    m_game.Views.Autocomplete.SetIsInProgress(false);
    m_game.Rewards.Offer("game_autocomplete", [this] { UpdateButton(); });
}

void AutocompleteController::Switch(bool isActive)
{
    m_isActivated = isActive;
    auto& level = m_game.Profile.LevelSettings;
    auto& round = m_game.Profile.RoundSettings;
    if (isActive)
    {
        round.AutocompleteUsed += 1;
        level.AutocompleteUsed += 1;
    }
    else
    {
        round.AutocompletePauseUsed = true;
        level.AutocompletePauseUsed = true;
    }
    m_game.Events.Autocomplete.OnAutocompleteChanged.Raise(isActive);
    SetTimeScale(isActive ? AutocompleteTimeScale
                          : 1); // first: the computer may double, and its window stops the time
    m_players.ScheduleAutocompleteSetup(isActive);
}

} // namespace game
