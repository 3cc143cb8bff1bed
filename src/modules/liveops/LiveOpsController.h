#pragma once

#include "core/StaticInstance.h"
#include "modules/liveops/BannerAnalyticsController.h"
#include "modules/liveops/LiveOpsScreens.h"
#include "modules/liveops/LiveOpsSubControllerConfig.h"
#include "modules/liveops/LiveOpsSubControllerSounds.h"
#include "modules/liveops/LiveOpsSync.h"
#include "modules/liveops/event/LiveOpsLevelHooks.h"
#include "native_bridge/IVellAbController.h"

namespace modules::liveops
{

/// All that the game hands over. It outlives the controller.
struct LiveOpsInitializationData
{
    const native_bridge::IVellAbProvider& AbProvider;
    ILiveOpsAppStateSender& App;
    ILiveOpsUiAdapter& Ui;
    common::IPlayerAwards& Awards;
    persistence::IDataProvider& DataProvider;
    native_bridge::IFreeSpace& FreeSpace;
    ui::IWindowsManager& Windows; ///< of live ops alone

    int AppId = 100100;             ///< by which the server knows the game
    bool UpdateSavedConfig = false; ///< begins as if nothing were known of the server's events
    /// Inside `Initialize`, as soon as everything can be asked.
    ui::Action InitializedCallback = {};
};

/// Runs the timed events that are played on a map or for postcards. One at a time is the current one: its
/// parts below say what can be done with it. Screens reach it through `Instance`.
class LiveOpsController final : public core::StaticInstance<LiveOpsController>
{
public:
    explicit LiveOpsController(const LiveOpsInitializationData& game);

    /// Once. Goes on with the event that ran last, and asks the server for news. The program may have been
    /// opened by a link.
    void Initialize(const std::string& deeplink);

    /// In each session, and for a player who waits: what has failed is tried again at once.
    void AskAnew();

    const LiveOpsInitializationData& Game() const { return m_game; }
    /// Null without one.
    LiveOpsEvent* CurrentEvent() const { return Events.Current(); }

private:
    LiveOpsInitializationData m_game;
    persistence::ProgressCollection m_progress;
    LiveOpsEventStates m_statistics;
    LiveOpsSubControllerBackendApi m_api;
    LiveOpsSubControllerConfig m_config;

public:
    // In the order in which they need each other.
    LiveOpsSubControllerCommonProgress CommonProgress;
    LiveOpsResourceManager Resources;
    LiveOpsCurrentEvent Events;
    LiveOpsLevelHooks Levels;
    LiveOpsScreens Screens;
    BannerAnalyticsController BannersAnalytics;
    const LiveOpsSubControllerSounds Sounds;
    LiveOpsSync Sync;

private:
    void ApplyDeeplink(const std::string& deeplink);
    LiveOpsSubControllerBackendApi::EventsQuery MakeQuery() const;

    engine::Subscription m_sessionChanged;
};

} // namespace modules::liveops
