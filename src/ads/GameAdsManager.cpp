#include "ads/GameAdsManager.h"

#include "ads/AdsPlacements.h"
#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Screen.h"
#include "persistence/providers/IDataProvider.h"
#include "profile/GameSettings.h"
#include "ui/windows/UprightContent.h"
#include "ui/windows/WindowsManager.h"

namespace ads
{

using native_bridge::AdState;

namespace
{

constexpr const char* IsAdsEnabledKey = "AdsManagerBg.IsAdsEnabled";
constexpr double LongestWaitForWindow = 0.5; // seconds

/// Between screens, and not between two games of a match.
bool IsNeedAnimationForPlacement(const std::string& placement)
{
    return placement == AdsPlacements::GameStartInter || placement == AdsPlacements::GameContinueInter ||
           placement == AdsPlacements::GameRestartInter || placement == AdsPlacements::GameFinishInter;
}

} // namespace

std::vector<core::TypeId> GameAdsManager::WaitsFor() const
{
    auto types = AdsManager::WaitsFor();
    types.push_back(core::TypeId::Of<profile::UserProfileManager>());
    return types;
}

void GameAdsManager::OnNativeModuleInitialized()
{
    auto& settings = m_profile.GameSettings;
    m_settingsChanged = {settings.AdsEnabledValueChanged.Subscribe(
                             [this](bool isEnabled)
                             {
                                 if (!isEnabled) HideBanner();
                                 EnableAds(isEnabled);
                             }),
        settings.LevelAttemptsValueChanged.Subscribe([this](int count) { SetLevelAttempt(count); })};
    EnableAds(m_values.GetValue(IsAdsEnabledKey, true));
}

/// The game's window makes room for its banner. One that the phone then can't take away may lie over no other
/// window's buttons.
void GameAdsManager::OnBannerShowHideCall(bool isShown)
{
    const float covered =
        !isShown && IsBannerSeen() ? float(GetBannerHeight()) + core::ScreenUtils::SafeArea().Y : 0;
    ui::UprightContent::SetCoveredBelow(
        covered / engine::Host::Current().State<engine::Screen>().PixelsPerUnit());
}

void GameAdsManager::EnableAds(bool isEnabled)
{
    const bool isOn = isEnabled && m_profile.GameSettings.IsAdsEnabled;
    SetBannerEnable(isOn);
    SetInterstitialEnable(isOn);
    SetRewardedEnable(isOn);
    SetCrossPromoEnable(isOn);
    OnAdsEnadled.Raise(isOn);
}

bool GameAdsManager::ShowInterstitial(const std::string& placement)
{
    if (!IsNeedAnimationForPlacement(placement) || !IsInterstitialReady(placement))
        return AdsManager::ShowInterstitial(placement);

    HideBanner();
    m_overlay.PlayShow([this, placement] { ShowOverCalmScreen(placement); });
    return true;
}

void GameAdsManager::ShowOverCalmScreen(const std::string& placement)
{
    // What comes after the advertisement closes the present window: then the screen is seen again.
    m_windowClosed = ui::WindowsManager::OfAll().WindowClosed.Subscribe(
        [this](ui::IWindowController&, ui::IWindowsManager&) { HideOverlay(); });
    // After a long sleep it has closed before, and nothing else comes.
    m_adEnded = InterstitialStateChanged().Subscribe(
        [this](AdState state)
        {
            if (state != AdState::closed && state != AdState::noads) return;
            engine::Tween::Delay(LongestWaitForWindow, [this] { HideOverlay(); })
                .RealTime()
                .TiedTo(m_overlay);
        });
    // Whoever asked has been told that one comes, and waits for its end.
    if (!AdsManager::ShowInterstitial(placement)) OnInterstitialStateChanged(AdState::noads);
}

void GameAdsManager::HideOverlay()
{
    if (m_windowClosed) m_overlay.PlayHide();
    m_windowClosed.End();
    m_adEnded.End();
}

void GameAdsManager::ShowInterstitialBefore(const std::string& placement, std::function<void()> goOn)
{
    AdsManager::ShowInterstitial(placement,
        [goOn = std::move(goOn)](AdState state)
        {
            if (state == AdState::closed || state == AdState::noads) goOn();
        });
}

} // namespace ads
