#include "table/window/GameWindowController.h"

#include "core/di/ProjectContext.h"
#include "table/window/AvatarsContainer.h"
#include "ui/SceneHelper.h"

namespace table
{

void GameWindowController::OnInit()
{
    m_profile = core::ProjectContext::GetInstance<profile::UserProfileManager>();
}

void GameWindowController::Open(const GameWindowSettings& settings)
{
    m_settings = settings;
    m_isGameFinished = m_isAutocompleteActive = false;

    const auto& round = m_profile->RoundSettings;
    GameWindowView& view = GetViewAs();
    view.SetContentVisible(false);
    view.SetAvatars();
    view.SetPoints(round.UserPoints, round.OpponentPoints, round.TargetPoints);
    view.SetNewOnboardingEnabled(settings.IsNewOnboardingEnabled);
    view.SetMovesLeftPanelsActive(!settings.HideMoveLeftPanel);
    view.SettingsButton().Owner().SetActive(settings.OnSettings != nullptr);
    view.SetZendeskUnreadMessageCount(0);
    UpdateCube();
}

void GameWindowController::ShowGame(game::Game& game, game::OwnerTypes userColor)
{
    game::GameEvents& events = game.Events();
    m_gameSubscriptions.clear();
    const auto listen = [this](auto& event, auto call)
    { m_gameSubscriptions.push_back(event.Subscribe(std::move(call))); };
    const auto showMovesLeft = [this, userColor](const game::MovesLeftChangedEventData& data)
    { GetViewAs().SetMovesLeft(userColor, data.WhiteMovesLeft, data.BlackMovesLeft); };

    listen(events.MovesLeftChanged, showMovesLeft);
    listen(m_profile->LevelSettings.CubeOwnerChanged, [this] { UpdateCube(); });
    listen(events.Autocomplete.OnAutocompleteChanged,
        [this](bool isActive) { m_isAutocompleteActive = isActive; });
    listen(events.Finish.RoundFinished, [this] { m_isAutocompleteActive = false; });
    listen(events.Finish.GameFinished,
        [this](const auto&)
        {
            m_isGameFinished = true;
            ui::TimeHelper::ResetTimeScale();
        });
    showMovesLeft({game.MovesLeft.WhiteMoves(), game.MovesLeft.BlackMoves()});
    GetViewAs().SetContentVisible(true);
}

void GameWindowController::OnSubscribe()
{
    Manager().SetOnEscape([this] { GoBack(); });
    m_buttonSubscriptions.clear();
    m_buttonSubscriptions.push_back(GetViewAs().BackButton().Clicked.Subscribe([this] { GoBack(); }));
    m_buttonSubscriptions.push_back(GetViewAs().SettingsButton().Clicked.Subscribe(
        [this]
        {
            if (!m_isGameFinished && m_settings.OnSettings) m_settings.OnSettings();
        }));
}

void GameWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_buttonSubscriptions.clear();
}

void GameWindowController::AfterShow()
{
    if (m_isAutocompleteActive) ui::TimeHelper::SetTimeScale(m_cachedTimeScale);
}

void GameWindowController::AfterHide()
{
    if (!m_isAutocompleteActive) return;

    m_cachedTimeScale = engine::Host::Current().GameTime().Scale();
    ui::TimeHelper::SetTimeScale(0);
}

void GameWindowController::OnFinalize()
{
    m_gameSubscriptions.clear();
    ui::TimeHelper::ResetTimeScale();
}

void GameWindowController::GoBack()
{
    if (!m_isGameFinished && m_settings.OnBack) m_settings.OnBack();
}

void GameWindowController::UpdateCube()
{
    GetViewAs().SetCubeOwner(m_profile->LevelSettings.CubeOwner, m_profile->LevelSettings.Cube);
}

} // namespace table
