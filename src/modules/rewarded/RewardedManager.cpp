/*
 * Runs one offer from GetReward to its last callback. With `ShowPopup` the scene opens first, and
 * the pop-up calls back in for the video; otherwise the video is asked for at once, and the scene
 * opens if there is none and the reward isn't free after one try. OnAdStateChanged turns the
 * states of the advertisement into progress for the caller and passes them to the pop-up. Finish
 * ends the offer once the video, and the scene if there was one, are over. One set of members
 * holds the offer, so GetReward overwrites the one before.
 */
#include "modules/rewarded/RewardedManager.h"

#include "core/RoutineRunner.h"
#include "core/extensions/JsonExt.h"
#include "engine/Assets.h"
#include "engine/Host.h"
#include "platform/Application.h"

namespace modules::rewarded
{

using native_bridge::AdState;

namespace
{

constexpr const char* RewardedScene = "Rewarded";

} // namespace

RewardedManagerSettings LoadRewardedSettings()
{
    return core::ParseJsonFull<RewardedManagerSettings>(engine::ReadAsset("settings/rewarded.json"));
}

RewardedManager::RewardedManager(native_bridge::AdsManager& ads, native_bridge::IConfigController& config,
    core::ILocalizationListener& localization)
    : m_ads(ads), m_config(config), m_localization(localization)
{
}

void RewardedManager::SetFreeStatus(const std::string& rewardKey, bool isFree)
{
    if (isFree)
        m_freeKeys.insert(rewardKey);
    else
        m_freeKeys.erase(rewardKey);
}

bool RewardedManager::IsReachable()
{
    return platform::Application::Current().HasNetwork();
}

bool RewardedManager::NeedForceAttempt() const
{
    return m_config.GetConfigValue("immediate_cash_attempt", 0) == 1;
}

void RewardedManager::Tell(const RewardedProgress& progress)
{
    const RewardCallback callback = m_callback; // it may begin the next offer
    if (callback) callback(progress);
}

void RewardedManager::Fail(std::string message)
{
    // Emptied before the call, so an offer begun inside the callback keeps the callback it sets,
    // and this one hears nothing further.
    const RewardCallback callback = std::exchange(m_callback, nullptr);
    if (callback)
        callback({.State = RewardedState::Error, .Error = core::MessageFallbackData(std::move(message))});
}

void RewardedManager::GetReward(const std::string& rewardKey, RewardCallback callback)
{
    m_adStateChanged.End(); // of a video whose end was never told
    m_rewardedLate.End();
    m_onAd = nullptr;
    m_isAccepted = m_isSpecial = false;
    m_callback = std::move(callback);
    const RewardedItem* item = Settings.GetItemByKey(rewardKey);
    if (!item) return Fail(fmt::format("[Rewarded] reward key \"{}\" not exist in settings", rewardKey));

    // A copy, so that this offer doesn't depend on the settings while the scene and the video run;
    // `m_isFree` is fixed here for the same reason.
    m_item = *item;
    m_isFree = m_freeKeys.contains(rewardKey);
    if (item->ShowPopup) return OpenScene(OpenReason::show_popup);

    m_analytics = {m_item.Placement, AnalyticsPopup::no_popup, 1};
    ShowReward(nullptr);
}

void RewardedManager::ShowReward(AdCallback onAd)
{
    m_onAd = std::move(onAd);
    m_isAccepted = false;
    m_rewardedLate.End();
    // Subscribed before the video is asked for, so that a state told during the call isn't missed.
    // While this subscription lasts IsVideoRunning is true, which keeps UnloadScene from finishing
    // the offer.
    m_adStateChanged =
        m_ads.RewardedStateChanged().Subscribe([this](AdState state) { OnAdStateChanged(state); });
    if (m_isFree)
        GiveAtOnce();
    else if (!m_ads.ShowRewardedVideo(m_item.Placement))
        OnAdStateChanged(AdState::noads);
}

void RewardedManager::ShowBySpecial(AdCallback onAd)
{
    m_onAd = std::move(onAd);
    m_isSpecial = true;
    GiveAtOnce();
}

/// As if a video had been watched.
void RewardedManager::GiveAtOnce()
{
    // `completed` has to come first: `closed` without an accepted reward would start the wait for
    // a late one.
    OnAdStateChanged(AdState::completed);
    OnAdStateChanged(AdState::closed);
}

void RewardedManager::Abort()
{
    m_callback = nullptr;
    m_onAd = nullptr;
    m_adStateChanged.End();
    m_rewardedLate.End();
    OnAborted.Raise();
}

void RewardedManager::OnAdStateChanged(AdState state)
{
    // A copy keeps the function alive while it runs, since the closing of the pop-up empties
    // `m_onAd`.
    const AdCallback onAd = m_onAd;
    switch (state)
    {
    case AdState::noads:
        m_adStateChanged.End();
        if (onAd) return onAd(state);
        // No pop-up is listening here. With `FreeAfter` 1 the failed request was the one try
        // needed, so the reward is given; with 3 or -1 the pop-up opens.
        if (m_item.FreeAfter != 1) return OpenScene(OpenReason::no_ads);
        Complete(true);
        return Finish();
    case AdState::shown:
        if (onAd) onAd(state);
        return Tell(RewardedState::ShownAd);
    case AdState::completed:
        if (onAd) onAd(state);
        return Complete(false);
    case AdState::closed:
        m_adStateChanged.End();
        // Has to come before Finish, which empties `m_callback`: the late reward needs a copy of
        // it.
        if (!m_isAccepted) WaitForLateReward();
        Tell(RewardedState::ClosedAd);
        if (onAd) return onAd(state);
        // While the scene is still there, UnloadScene finishes the offer instead.
        if (!engine::Host::Current().Scenes().Find(RewardedScene)) Finish();
        return;
    default:
        return;
    }
}

void RewardedManager::Complete(bool isFreeAfter)
{
    // The first completion counts; a repeated `completed` returns here, so one request doesn't
    // give its reward twice.
    if (std::exchange(m_isAccepted, true)) return;

    m_analytics.SendStatus(m_isSpecial ? AnalyticsStatus::GivenBySpecialButton : AnalyticsStatus::Given);
    Tell({.State = RewardedState::CompletedAd,
        .Count = m_isSpecial ? m_item.SpecialCountReward : m_item.CountRewards,
        .IsFreeKey = m_isFree,
        .IsFreeAfter = isFreeAfter});
}

/// Some phones tell that a video was watched to its end when it has closed. It counts all the same.
void RewardedManager::WaitForLateReward()
{
    // The callback is captured because Finish may have emptied `m_callback` by the time the state
    // arrives.
    m_rewardedLate = m_ads.RewardedStateChanged().Subscribe(
        [this, callback = m_callback](AdState state)
        {
            if (state != AdState::completed) return;

            m_rewardedLate.End();
            const RewardCallback present = std::exchange(m_callback, callback);
            Complete(false);
            m_callback = present;
            const AdCallback onAd = m_onAd; // of a pop-up that is still open
            if (!onAd) return;
            onAd(AdState::completed);
            onAd(AdState::closed);
        });
}

void RewardedManager::GiveWithoutVideo()
{
    Complete(true);
}

void RewardedManager::Finish()
{
    if (!m_isAccepted) m_analytics.SendStatus(AnalyticsStatus::Nothing);
    const RewardCallback callback = std::exchange(m_callback, nullptr);
    if (callback) callback({});
}

void RewardedManager::OpenScene(OpenReason reason)
{
    const AnalyticsPopup look = m_item.HasCustomParts() ? AnalyticsPopup::custom
                                : m_item.Sprite.empty() ? AnalyticsPopup::text_based
                                                        : AnalyticsPopup::icon_based;
    m_reason = reason;
    // The request that found no video counts as the first try; an offer's pop-up opens before any
    // request, so it starts from 0.
    m_analytics = reason == OpenReason::no_ads
                      ? RewardedAnalytics(m_item.Placement, AnalyticsPopup::no_ads, 1)
                      : RewardedAnalytics(m_item.Placement, look, 0);
    core::RoutineRunner::StartCor(LoadScene());
}

engine::Routine RewardedManager::LoadScene()
{
    engine::Scenes& scenes = engine::Host::Current().Scenes();
    // The pop-up opens before a routine would learn of it.
    const engine::Subscription loaded = scenes.Loaded.Subscribe(
        [this](const std::string& name, engine::SceneMode)
        {
            if (name != RewardedScene) return;
            Tell(RewardedState::SceneLoaded);
            SendPopupOpen();
        });
    const auto change = scenes.Load(RewardedScene, engine::SceneMode::OnTop);
    co_await engine::Until([change] { return change->IsDone(); });
    if (!change->HasSucceeded()) Fail("[Rewarded] Scene Loading: Something went wrong");
}

void RewardedManager::SendPopupOpen()
{
    const bool isReady = IsRewardedReady();
    AnalyticsShowReason reason =
        IsReachable() ? AnalyticsShowReason::no_ads : AnalyticsShowReason::no_internet;
    // A `no_ads` pop-up doesn't report success, even if a video has become ready since.
    if (m_reason == OpenReason::show_popup && isReady) reason = AnalyticsShowReason::success;
    m_analytics.SendPopupOpen(reason, isReady);
}

void RewardedManager::TellPopupShown()
{
    Tell(RewardedState::PopupShown);
}

void RewardedManager::SendPopupAction(AnalyticsAction action)
{
    m_analytics.SendPopupAction(action, IsRewardedReady());
}

void RewardedManager::TellPopupClosed()
{
    // A video that is still running reports to the caller alone from here on.
    m_onAd = nullptr;
    Tell(RewardedState::ClosedPopup);
    core::RoutineRunner::StartCor(UnloadScene());
}

engine::Routine RewardedManager::UnloadScene()
{
    engine::Scenes& scenes = engine::Host::Current().Scenes();
    // Another scene may have taken the place of all, this one too.
    co_await engine::NextFrame();
    if (scenes.Find(RewardedScene))
    {
        const auto change = scenes.Unload(RewardedScene);
        co_await engine::Until([change] { return change->IsDone(); });
    }
    if (scenes.Find(RewardedScene)) co_return Fail("[Rewarded] Scene Unloading: Something went wrong");

    Tell(RewardedState::SceneUnloaded);
    // With a video still running, its `closed` state finishes the offer.
    if (!IsVideoRunning()) Finish();
}

} // namespace modules::rewarded
