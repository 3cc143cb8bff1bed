#include "table/window/GameWindowController.h"

#include "ads/AdsAdaptiveBanner.h"
#include "core/di/ProjectContext.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/TutorialSettings.h"
#include "sound/PlaybackController.h"
#include "table/window/AvatarsContainer.h"
#include "ui/SceneHelper.h"

namespace table
{

void GameWindowController::OnInit()
{
    m_profile = &core::Need<profile::UserProfileManager>();
    m_ads = core::ProjectContext::GetInstance<native_bridge::AdsManager>();
    m_overlay = core::ProjectContext::GetInstance<ads::InterstitialOverlay>();
    m_zendesk = core::ProjectContext::GetInstance<native_bridge::VellZendesk>();
}

void GameWindowController::Open(const GameWindowSettings& settings)
{
    m_settings = settings;
    m_isGameFinished = m_isAutocompleteActive = m_isOffering = false;

    const auto& round = m_profile->RoundSettings;
    GameWindowView& view = GetViewAs();
    view.SetContentVisible(false);
    view.SetAvatars();
    view.SetPoints(round.UserPoints, round.OpponentPoints, round.TargetPoints);
    view.SetNewOnboardingEnabled(settings.IsNewOnboardingEnabled);
    view.SetPipsLeftPanelsActive(!settings.HideMoveLeftPanel);
    view.SettingsButton().Owner().SetActive(settings.OnSettings != nullptr);
    view.SetZendeskUnreadMessageCount(m_zendesk ? m_zendesk->MessagesCount() : 0);
    UpdateCube();
}

void GameWindowController::ShowGame(game::Game& game)
{
    game::GameEvents& events = game.Events();
    m_gameSubscriptions.clear();
    m_userColor = game.UserColor();
    UpdateCube();
    const auto showPipsLeft = [this](const game::PipsLeftChangedEventData& data)
    { GetViewAs().SetPipsLeft(m_userColor, data.WhitePipsLeft, data.BlackPipsLeft); };

    m_gameSubscriptions.Listen(events.PipsLeftChanged, showPipsLeft);
    m_gameSubscriptions.Listen(m_profile->LevelSettings.CubeOwnerChanged, [this] { UpdateCube(); });
    m_gameSubscriptions.Listen(events.Autocomplete.OnAutocompleteChanged,
        [this](bool isActive) { m_isAutocompleteActive = isActive; });
    m_gameSubscriptions.Listen(events.Finish.GameOver, [this] { m_isAutocompleteActive = false; });
    m_gameSubscriptions.Listen(events.Finish.GameFinished,
        [this](const auto&)
        {
            m_isGameFinished = true;
            ui::TimeHelper::ResetTimeScale();
        });
    showPipsLeft({game.PipsLeft.WhiteMoves(), game.PipsLeft.BlackMoves()});
    GetViewAs().SetContentVisible(true);
}

void GameWindowController::SetIsTutorialRunning(bool isRunning)
{
    m_isTutorialRunning = isRunning;
    if (!isRunning) return TryBanner();
    if (m_ads) m_ads->HideBanner(); // it would lie over the button that leads on
    GetViewAs().MakeRoomForBanner(0);
}

void GameWindowController::SetIsExplaining(bool isExplaining)
{
    m_isExplaining = isExplaining;
    if (!isExplaining) return TryBanner();
    if (m_ads) m_ads->HideBanner();
}

void GameWindowController::SetIsOffering(bool isOffering)
{
    m_isOffering = isOffering;
    if (m_ads && isOffering) m_ads->HideBanner();
    if (!isOffering && IsSubscribed()) TryBanner();
}

void GameWindowController::OnSubscribe()
{
    ListenToBackKey();
    m_isUnderAdvertisement = false;
    m_subscriptions.clear();

    GameWindowView& view = GetViewAs();
    const auto playTap = [] { sound::PlaybackController::PlaySound(sound::SoundType::BtnTap); };
    m_subscriptions.Listen(view.BackButton().Clicked,
        [this, playTap]
        {
            if (m_isTutorialRunning) return;

            playTap();
            GoBack();
        });
    m_subscriptions.Listen(view.SettingsButton().Clicked,
        [this, playTap]
        {
            if (m_isTutorialRunning) return;

            playTap();
            if (!m_isGameFinished && m_settings.OnSettings) m_settings.OnSettings();
        });
    if (m_ads)
        m_subscriptions.Listen(m_ads->InterstitialStateChanged(),
            [this](native_bridge::AdState state) { OnInterstitialStateChanged(state); });
    m_subscriptions.Listen(m_profile->GameSettings.AdsEnabledValueChanged,
        [this](bool isEnabled)
        {
            if (isEnabled) return TryBanner();
            GetViewAs().MakeRoomForBanner(0);
        });
    if (m_overlay) m_subscriptions.Listen(m_overlay->OnAfterHide, [this] { TryBanner(); });
    if (m_zendesk)
    {
        m_subscriptions.Listen(m_zendesk->UpdateMessagesCount(),
            [this](int count) { GetViewAs().SetZendeskUnreadMessageCount(count); });
        if (m_zendesk->IsInitialized()) m_zendesk->RequestUnreadMessagesCount();
    }
    TryBanner();
}

void GameWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_subscriptions.clear();
    if (m_ads) m_ads->HideBanner();
}

void GameWindowController::ListenToBackKey()
{
    Manager().SetOnEscape([this] { GoBack(); });
}

void GameWindowController::OnInterstitialStateChanged(native_bridge::AdState state)
{
    using enum native_bridge::AdState;
    m_isUnderAdvertisement = state == showing || state == shown;
    if (m_isUnderAdvertisement) Manager().SetOnEscape([] {});
    if (state == closed || state == noads) ListenToBackKey();
}

/// A new player's first game stays without one.
void GameWindowController::TryBanner()
{
    const auto& tutorial = m_profile->TutorialSettings;
    const bool isFirstGame = m_settings.IsNewOnboardingEnabled && tutorial.IsFirstOnboardingRound &&
                             tutorial.UserExperienceLevel() != profile::UserExperienceLevel::Experienced;
    const bool isBusy = m_isTutorialRunning || m_isExplaining || m_isOffering;
    if (!m_ads || !m_ads->IsBannerEnable() || m_isGameFinished || isFirstGame || isBusy) return;

    // First: the table moves before anything is thrown on it.
    GetViewAs().MakeRoomForBanner(m_ads->GetBannerHeight());
    if (!m_overlay || !m_overlay->IsShowing())
        m_ads->ShowBanner(native_bridge::VellBannerPosition::bottom, "bottom");
}

void GameWindowController::AfterShow()
{
    if (m_ads) ads::AdsAdaptiveBanner::UpdateBanner(*m_ads);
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
    if (!m_isTutorialRunning && !m_isGameFinished && m_settings.OnBack) m_settings.OnBack();
}

void GameWindowController::UpdateCube()
{
    const auto& level = m_profile->LevelSettings;
    GetViewAs().SetCubeOwner(m_userColor, level.CubeOwner, level.Cube);
}

} // namespace table
