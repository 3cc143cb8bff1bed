#pragma once

#include "modules/common/IPlayerAwards.h"
#include "modules/common/StartConditions.h"
#include "modules/liveops/LiveOpsAdapters.h"
#include "modules/liveops/event/LiveOpsEventStates.h"
#include "modules/liveops/event/LiveOpsStageBasedEvent.h"
#include "modules/liveops/packages/LiveOpsEventPackagesValidationManager.h"

namespace modules::liveops
{

class LiveOpsEvent;

/// Hears what becomes of events. Any call may lead to the end of the event that it is about, which still
/// lasts until the call has returned.
class ILiveOpsEventListener
{
public:
    virtual ~ILiveOpsEventListener() = default;

    virtual void OnEventStateChanged(LiveOpsEvent& event) = 0;
    virtual void OnPackageValidated(LiveOpsEvent& event, LiveOpsResourceType type) = 0;
    virtual void OnPackageDamaged(LiveOpsEvent& event, LiveOpsResourceType type) = 0;
    /// The banner can be shown, or the event's screens, too.
    virtual void OnCanShow(LiveOpsEvent& event) = 0;
    virtual void OnConditionsReached() = 0;
    virtual void OnApplyEventRewards(int eventId, const std::vector<LiveOpsRewardItem_v3>& rewards) = 0;
};

/// What all events share.
struct LiveOpsEventInitializationData
{
    persistence::ProgressCollection& Progress;
    const LiveOpsPackages& Packages;
    ILiveOpsAppStateSender& App;
    common::IPlayerAwards& Awards;
    LiveOpsEventStates& Statistics;
    ILiveOpsEventListener& Listener;
};

/// A timed event of the server, with all that the player has won in it. It begins when it is the current one,
/// its conditions are reached and its banner can be shown.
class LiveOpsEvent : public std::enable_shared_from_this<LiveOpsEvent>
{
public:
    using MakeConditions = std::function<common::StartConditionList()>;

    LiveOpsEvent(LiveOpsEventConfig config, LiveOpsEventProgress progress, MakeConditions makeConditions,
        const LiveOpsEventInitializationData& shared);

    const LiveOpsEventConfig& Config() const { return m_config; }
    /// There are newer packages: it fetches those in place of what it still waits for.
    void UpdateConfig(const LiveOpsEventConfig& newest)
    {
        m_config.Update(
            newest, [this](LiveOpsResourceType type) { return !m_packages.IsPackageDownloaded(type); });
    }
    int Id() const { return m_config.id; }
    LiveOpsAnalyticsMeta AnalyticsMeta() const { return {m_config.analytics_id, Id(), m_progress.Segment}; }
    const LiveOpsEventProgress& Progress() const { return m_progress; }
    LiveOpsEventState State() const { return m_progress.State; }
    // On the device's clock; now, as long as it hasn't begun.
    engine::DateTime StartDate() const;
    engine::DateTime FinishDate() const;

    /// It is the current one from now on.
    void InitializeEvent();
    bool IsEventInitialized() const { return m_isInitialized; }
    void StartChecking();
    void StopChecking();
    bool IsReached() const { return m_isReached; }
    bool CanShowBanner() const { return m_canShowBanner; }
    /// All packages are in order.
    bool CanShowFullUi() const { return m_canShowFullUi; }

    /// Whether it could go on with this file in place of the package of that type.
    bool CanUse(LiveOpsResourceType type, const std::filesystem::path& file) const;
    LiveOpsEventPackagesValidationManager& PackagesValidation() { return m_packages; }
    const LiveOpsEventPackagesValidationManager& PackagesValidation() const { return m_packages; }
    const LiveOpsEventResources& Resources() const { return m_packages.Resources(); }
    LiveOpsStageBasedEvent& Stages() { return m_stages; }
    const LiveOpsStageBasedEvent& Stages() const { return m_stages; }
    /// What its levels' package has under this name.
    std::optional<platform::Bytes> GetLevelBytes(std::string_view name) const;
    /// A picture there, such as "preview/118", also of a PVR file. Who asks while another still has it gets
    /// the same.
    std::optional<engine::Sprite> GetSpriteFromLevelsPack(const std::string& name) const;
    /// Of its custom awards, in their order.
    std::vector<std::uint32_t> GetAwards() const;

    /// Whether it is won, or its time is over. A level that is being played may still count, unless
    /// `allowFinish` is set. True when the state has changed.
    bool UpdateState(bool allowFinish);
    void SetLevelProgress(std::string_view levelId, float progress);

    /// Once for each number of complete levels.
    std::vector<LiveOpsRewardItem_v3> GetAvailableRewards(int completeLevels) const;
    /// The player has seen them. False when there were none.
    bool VisitReward();

    /// True when it has changed.
    bool SetCustomValue(const std::string& key, const std::optional<std::string>& value = {});
    bool IsCustomValue(std::string_view key) const { return m_progress.IsCustomValue(key); }
    std::string GetCustomValue(std::string_view key) const { return m_progress.GetCustomValue(key); }
    /// True when the player does this for the first time in the event, which is then told to the statistics.
    bool CompleteOnBoardingStep(const std::string& step);

    /// The same event on another of the player's devices, with its levels. True when something has changed.
    bool Merge(const LiveOpsEventProgress& other, const persistence::ProgressCollection& levels);

    /// Until then the player hears how an event went.
    static engine::DateTime GetUiFinishTime(const LiveOpsEventProgress& progress, int duration);
    engine::DateTime UiFinishTime() const { return GetUiFinishTime(m_progress, m_config.duration); }

private:
    void OnStartConditionsReached();
    void TryStartAndShowEvent();
    void SetState(LiveOpsEventState state);
    void SetTimes();
    std::string DescribeReadiness() const;
    bool IsLastChance() const;
    enum class RewardsFor
    {
        WonLevel,
        NewerLevels,
    };
    std::vector<LiveOpsRewardItem_v3> TakeNewRewards(RewardsFor reason);
    bool ApplyReward(RewardsFor reason);
    std::optional<LiveOpsRewardItem_v3> RewardOf(const LiveOpsSequenceReward& reward) const;

    persistence::Outcome ValidateLevels();
    persistence::Outcome ValidateByGame();
    void TrySelectSegment();
    void SaveProgress();

    LiveOpsEventConfig m_config;
    LiveOpsEventProgress m_progress;
    std::string m_levelsFile; ///< of the levels in use: newer ones may have another
    mutable std::map<std::string, std::weak_ptr<engine::Texture>> m_levelPictures;
    MakeConditions m_makeConditions;
    const LiveOpsEventInitializationData& m_shared;
    LiveOpsStageBasedEvent m_stages;
    LiveOpsEventPackagesValidationManager m_packages;
    common::StartConditions m_conditions;
    bool m_isChecking = false;
    bool m_isReached = false;
    bool m_isInitialized = false;
    bool m_canShowBanner = false;
    bool m_canShowFullUi = false;
};

using LiveOpsEventPtr = std::shared_ptr<LiveOpsEvent>;

} // namespace modules::liveops
