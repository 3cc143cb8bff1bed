#pragma once

#include "core/di/VInitializeBase.h"
#include "engine/Placement.h"
#include "engine/Routine.h"
#include "persistence/records/Fields.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace native_bridge
{

enum class AdState
{
    noads = 0,
    showing = 1,
    shown = 2,
    cached = 3,
    clicked = 4,
    completed = 5,
    closed = 6,
    idle = 7,
};

enum class CrossPromoState
{
    noAds = 0,
    showing = 1,
    shown = 2,
    closed = 3,
};

enum class VellBannerPosition
{
    bottom = 0,
    top = 1,
};

/// Which kinds the phone's module offers at all.
struct NativeAdsStatus
{
    bool banner_enabled = true;
    bool interstitial_enabled = true;
    bool rewarded_enabled = true;

    bool operator==(const NativeAdsStatus&) const = default;
    using Fields = std::tuple<persistence::Member<&NativeAdsStatus::banner_enabled>,
        persistence::Member<&NativeAdsStatus::interstitial_enabled>,
        persistence::Member<&NativeAdsStatus::rewarded_enabled>>;
};

/// Advertisements: the banner, interstitials between screens, rewarded videos, and those for the maker's
/// other games. Ready when the phone's module is. Each kind is off until it is switched on, and an
/// advertisement of a kind that is off is never asked for.
///
/// What is shown covers the program until the phone tells its end. A phone that doesn't holds nobody up:
/// after 3 seconds in front the program isn't covered any more.
class AdsManager : public core::VInitializeBase
{
public:
    using StateHandler = std::function<void(AdState)>;

    ~AdsManager() override { m_untoldEnd.Stop(); }

    std::vector<core::TypeId> WaitsFor() const override;

    // Not before `OnNativeModuleInitialized`: until then switching throws.
    bool IsBannerEnable() const { return m_banner.IsOn; }
    void SetBannerEnable(bool isOn) { Switch(m_banner, isOn); }
    bool IsInterstitialEnable() const { return m_interstitial.IsOn; }
    void SetInterstitialEnable(bool isOn) { Switch(m_interstitial, isOn); }
    bool IsRewardedEnable() const { return m_rewarded.IsOn; }
    void SetRewardedEnable(bool isOn) { Switch(m_rewarded, isOn); }
    bool IsCrossPromoEnable() const { return m_isCrossPromoOn; }
    void SetCrossPromoEnable(bool isOn);

    /// Before the module is ready only the last call counts, then.
    void ShowBanner(VellBannerPosition position, const std::string& placement);
    void HideBanner();
    /// In pixels.
    int GetBannerHeight() const;
    /// The room that there is for the banner, as shares of the screen.
    void SetBannerNormalizedRect(const engine::Rect& rect);
    /// That of something on the screen, counted from the upper left corner. What is narrower than half the
    /// screen gets its whole width, and what begins in the right half begins at the left edge.
    static engine::Rect GetNativeAdPos(const engine::Placement& place);
    /// A banner at the bottom then lies above what the screen's lower edge needs for itself.
    void SetSafeAreaBannerEnabled(bool isEnabled) { m_isSafeAreaBannerEnabled = isEnabled; }

    bool IsInterstitialReady(const std::string& placement) const;
    /// False when nothing will be shown.
    virtual bool ShowInterstitial(const std::string& placement);
    /// The handler hears all states up to the end, which may come inside the call.
    void ShowInterstitial(const std::string& placement, StateHandler handler);
    engine::EventSource<AdState>& InterstitialStateChanged() { return m_interstitials.StateChanged; }

    bool IsRewardedReady(const std::string& placement) const;
    bool ShowRewardedVideo(const std::string& placement);
    engine::EventSource<AdState>& RewardedStateChanged() { return m_videos.StateChanged; }

    bool ShowCrossPromo();
    engine::EventSource<CrossPromoState>& CrossPromoStateChanged() { return m_crossPromoStateChanged; }

    void SetLevelAttempt(int levelAttempt);

    const NativeAdsStatus& NativeStatus() const { return m_nativeStatus; }
    engine::EventSource<const NativeAdsStatus&>& NativeStatusChanged() { return m_nativeStatusChanged; }

protected:
    void OnInitialize() override;
    /// The phone's module is ready, this is about to be: the place to switch the kinds on.
    virtual void OnNativeModuleInitialized() {}
    /// The phone was told so.
    virtual void OnBannerShowHideCall(bool /*isShown*/) {}
    /// As far as the phone has done as it was told.
    bool IsBannerSeen() const { return m_isBannerSeen; }
    void OnInterstitialStateChanged(AdState state) { OnAdStateChanged(state, m_interstitials); }

private:
    struct Shows
    {
        engine::Event<AdsManager, AdState> StateChanged;
        bool IsOneOpen = false;
    };
    struct Kind
    {
        const char* Enable;
        const char* Disable;
        bool IsOn = false;
    };
    struct Banner
    {
        VellBannerPosition Position;
        std::string Placement;
    };

    void OnNativeMessage(const std::string& message, const std::string& data);
    void OnModuleReady();
    void Switch(Kind& kind, bool isOn);
    void CheckModuleReady() const;
    void OnAdStateChanged(AdState state, Shows& shows);
    void OnCrossPromoStateChanged(CrossPromoState state);
    void WaitForEnd();
    engine::Routine EndWhenUncovered();

    bool m_isModuleReady = false;
    Kind m_banner{"EnableBanner", "DisableBanner"};
    Kind m_interstitial{"EnableInterstitial", "DisableInterstitial"};
    Kind m_rewarded{"EnableRewarded", "DisableRewarded"};
    bool m_isCrossPromoOn = false;
    bool m_isCrossPromoInitialized = false;
    bool m_isSafeAreaBannerEnabled = false;
    std::optional<int> m_maxBannerHeight;
    mutable int m_lastBannerHeight = 0; ///< holds when the phone can't tell any more
    bool m_isBannerSeen = false;
    std::vector<engine::Rect> m_earlyBannerRects; ///< repeated when the module is ready
    std::optional<Banner> m_earlyBanner;
    StateHandler m_currentHandler; ///< of the advertisement that is being shown
    Shows m_interstitials;
    Shows m_videos;
    bool m_isCrossPromoOpen = false;
    engine::Event<AdsManager, CrossPromoState> m_crossPromoStateChanged;
    engine::RoutineHandle m_untoldEnd;
    NativeAdsStatus m_nativeStatus;
    engine::Event<AdsManager, const NativeAdsStatus&> m_nativeStatusChanged;
    engine::Subscription m_nativeMessages;
};

} // namespace native_bridge
