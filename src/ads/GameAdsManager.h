#pragma once

#include "ads/InterstitialOverlay.h"
#include "native_bridge/AdsManager.h"
#include "profile/UserProfileManager.h"

namespace ads
{

/// Advertisements as the game wants them: all kinds follow one switch of the player, and between screens the
/// screen calms down first.
class GameAdsManager final : public native_bridge::AdsManager
{
public:
    GameAdsManager(profile::UserProfileManager& profile, persistence::IDataProvider& values,
        InterstitialOverlay& overlay)
        : m_profile(profile), m_values(values), m_overlay(overlay)
    {
    }

    std::vector<core::TypeId> WaitsFor() const override;

    /// Whether there are advertisements now.
    engine::Event<GameAdsManager, bool> OnAdsEnadled;

    void EnableAds(bool isEnabled);
    using AdsManager::ShowInterstitial;
    bool ShowInterstitial(const std::string& placement) override;
    /// Goes on when the advertisement is over, or when there is none.
    void ShowInterstitialBefore(const std::string& placement, std::function<void()> goOn);

protected:
    void OnNativeModuleInitialized() override;
    void OnBannerShowHideCall(bool isShown) override;

private:
    void ShowOverCalmScreen(const std::string& placement);
    void HideOverlay();

    profile::UserProfileManager& m_profile;
    persistence::IDataProvider& m_values;
    InterstitialOverlay& m_overlay;
    std::array<engine::Subscription, 2> m_settingsChanged;
    engine::Subscription m_windowClosed;
    engine::Subscription m_adEnded;
};

} // namespace ads
