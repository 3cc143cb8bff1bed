#pragma once

#include "core/FallbackData.h"
#include "core/ILocalizationListener.h"
#include "engine/Routine.h"
#include "modules/rewarded/RewardedAnalytics.h"
#include "modules/rewarded/RewardedManagerSettings.h"
#include "native_bridge/AdsManager.h"
#include "native_bridge/IConfigController.h"

#include <optional>
#include <set>

namespace modules::rewarded
{

/// The steps of one offer, of which some may be left out. `FinallyDone` or `Error` is the last.
enum class RewardedState
{
    SceneLoaded,
    PopupShown,
    ShownAd,
    CompletedAd,
    ClosedAd,
    ClosedPopup,
    SceneUnloaded,
    FinallyDone,
    Error,
};

struct RewardedProgress
{
    RewardedState State = RewardedState::FinallyDone;
    // With `CompletedAd`.
    int Count = 0;
    bool IsFreeKey = false;
    /// Given without a video, because there was none.
    bool IsFreeAfter = false;

    std::optional<core::MessageFallbackData> Error;
};

enum class SoundPlacement
{
    click,
};

using RewardCallback = std::function<void(const RewardedProgress&)>;

/// Gives rewards for videos, one at a time. An offer may have a pop-up, which lies in a scene of its own
/// above the game's.
///
/// The reward counts from `CompletedAd` on, and that comes also when the player has left the scene, and with
/// it the pop-up, while the video was running.
class RewardedManager
{
public:
    RewardedManager(native_bridge::AdsManager& ads, native_bridge::IConfigController& config,
        core::ILocalizationListener& localization);
    RewardedManager(const RewardedManager&) = delete;
    RewardedManager& operator=(const RewardedManager&) = delete;

    RewardedManagerSettings Settings = LoadRewardedSettings();

    /// A free reward needs no video. An offer that has begun stays as it is.
    void SetFreeStatus(const std::string& rewardKey, bool isFree);
    void GetReward(const std::string& rewardKey, RewardCallback callback);
    /// The pop-up closes, and the caller hears nothing more.
    void Abort();
    engine::Event<RewardedManager> OnAborted;
    /// The game plays its own.
    engine::Event<RewardedManager, SoundPlacement> SoundRequested;

    // For the pop-up.

    using AdCallback = std::function<void(native_bridge::AdState)>;

    core::ILocalizationListener& Localization() const { return m_localization; }
    const RewardedItem& Item() const { return m_item; }
    OpenReason Reason() const { return m_reason; }
    bool IsFree() const { return m_isFree; }
    bool IsRewardedReady() const { return m_ads.IsRewardedReady(m_item.Placement); }
    static bool IsReachable();
    /// The maker wants the pop-up to look for a video without being asked.
    bool NeedForceAttempt() const;

    void TellPopupShown();
    void SendPopupAction(AnalyticsAction action);
    void RequestSound(SoundPlacement placement) { SoundRequested.Raise(placement); }
    void ShowReward(AdCallback onAd);
    void ShowBySpecial(AdCallback onAd);
    /// After the last try without a video.
    void GiveWithoutVideo();
    /// However it went: the scene follows.
    void TellPopupClosed();

private:
    bool IsVideoRunning() const { return bool(m_adStateChanged); }
    void Tell(RewardedState state) { Tell(RewardedProgress{state}); }
    void Tell(const RewardedProgress& progress);
    void Fail(std::string message);
    void OnAdStateChanged(native_bridge::AdState state);
    void GiveAtOnce();
    void Complete(bool isFreeAfter);
    void WaitForLateReward();
    void Finish();
    void OpenScene(OpenReason reason);
    void SendPopupOpen();
    engine::Routine LoadScene();
    engine::Routine UnloadScene();

    native_bridge::AdsManager& m_ads;
    native_bridge::IConfigController& m_config;
    core::ILocalizationListener& m_localization;
    std::set<std::string> m_freeKeys;

    RewardedItem m_item;
    OpenReason m_reason = OpenReason::show_popup;
    RewardCallback m_callback;
    AdCallback m_onAd; ///< the pop-up's
    bool m_isFree = false;
    bool m_isAccepted = false;
    bool m_isSpecial = false;
    RewardedAnalytics m_analytics;
    engine::Subscription m_adStateChanged; ///< while a video is asked for or seen
    engine::Subscription m_rewardedLate;
};

} // namespace modules::rewarded
