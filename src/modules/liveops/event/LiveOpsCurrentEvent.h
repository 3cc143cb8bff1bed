#pragma once

#include "modules/common/DateTimer.h"
#include "modules/liveops/LiveOpsThemeProvider.h"
#include "modules/liveops/event/LiveOpsSubControllerEventsPrepare.h"
#include "ui/windows/IWindowsManager.h"

namespace modules::liveops
{

/// The one event that the player has at a time: from the choice over its end to the moment when the player
/// knows how it went.
class LiveOpsCurrentEvent final : public ILiveOpsEventRunner, private ILiveOpsEventListener
{
public:
    struct Services
    {
        persistence::ProgressCollection& Progress;
        LiveOpsSubControllerCommonProgress& Common;
        LiveOpsResourceManager& Resources;
        LiveOpsEventStates& Statistics;
        ILiveOpsAppStateSender& App;
        common::IPlayerAwards& Awards;
        ILiveOpsUiAdapter& Ui;
        ui::IWindowsManager& Windows;
        native_bridge::IFreeSpace& FreeSpace;
    };
    explicit LiveOpsCurrentEvent(const Services& services);
    ~LiveOpsCurrentEvent() override;

    /// Another one, or none. What the old one had brought along is gone by then.
    engine::Event<LiveOpsCurrentEvent> EventChanged;
    /// Also of one that was only a candidate.
    engine::Event<LiveOpsCurrentEvent, LiveOpsEvent&> EventStateChanged;
    /// More of the current one can be shown.
    engine::Event<LiveOpsCurrentEvent, LiveOpsEvent&> EventInitializationStateChanged;
    engine::Event<LiveOpsCurrentEvent, int, const std::vector<LiveOpsRewardItem_v3>&> ApplyReward;
    engine::Event<LiveOpsCurrentEvent, int, LiveOpsEventState> EventFinished;
    /// Newer levels are about to take the place of the current event's.
    engine::Event<LiveOpsCurrentEvent, const LiveOpsStageBasedProgress&, const LiveOpsSequence&>
        SequenceUpdated;

    /// Null without one.
    LiveOpsEvent* Current() const override { return m_current.get(); }
    /// Also one that waits for its turn. Null when the server doesn't offer it.
    LiveOpsEventPtr Find(int eventId) const { return m_selection.GetSelectableById(eventId); }

    void OnConfigLoaded(const LiveOpsConfig& config, bool isFromCache, bool isChanged);
    /// -1 unless the player knows the event and may still hear how it went.
    int GetCurrentEventIdForBackend() const;

    /// Whether the current one is over; without one, whether another can begin.
    void UpdateState(bool allowFinish);
    /// Whether its package names one.
    bool HasEventScreen() const;
    // Of any event, also one that is over or never began here.
    std::optional<std::string> GetCustomValue(int eventId, std::string_view key) const;
    /// True when it has changed.
    bool SetCustomValue(int eventId, const std::string& key, const std::optional<std::string>& value);

    /// The player knows how it went. Nothing happens when it isn't the current one.
    void SetEventFinished(int eventId);

private:
    void SetNewCurrentEvent(LiveOpsEventPtr event) override;
    void RecordFinish(const LiveOpsEventConfig& config, LiveOpsEventProgress progress) override;

    void OnEventStateChanged(LiveOpsEvent& event) override;
    void OnPackageValidated(LiveOpsEvent& event, LiveOpsResourceType type) override;
    void OnPackageDamaged(LiveOpsEvent& event, LiveOpsResourceType type) override;
    void OnCanShow(LiveOpsEvent& event) override;
    void OnConditionsReached() override { m_selection.TryToSelectEvent(); }
    void OnApplyEventRewards(int eventId, const std::vector<LiveOpsRewardItem_v3>& rewards) override;

    void RemoveUnusedPackages(const LiveOpsConfig& config);
    void Finalize();
    void SetWindows(const LiveOpsBundleData& data);
    void OnUiTimeFinished();
    void ReportDownload(const EventToDownload& event);
    void CheckUpdate(const EventToDownload& event, const EventToDownload::PackageData& package);

    Services m_services;
    LiveOpsEventInitializationData m_shared;
    LiveOpsSubControllerEventsPrepare m_selection;
    LiveOpsEventPtr m_current;
    LiveOpsThemeProvider m_themes;
    std::shared_ptr<ui::UiSceneSettingsBase> m_windowSettings; ///< of the current event
    common::DateTimer m_finish;
    common::DateTimer m_uiFinish;
    bool m_isCacheClean = false;
    engine::RoutineHandle m_repair;
    engine::Subscription m_sequenceUpdated;
    std::array<engine::Subscription, 4> m_subscriptions;
};

/// Why something couldn't be had, for the statistics. Without an event it was the list of events.
void ReportLiveOpsFailure(const LiveOpsAnalyticsMeta& event, const core::IFallbackData& reason);

} // namespace modules::liveops
