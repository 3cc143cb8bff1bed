#pragma once

#include "core/StaticInstance.h"
#include "modules/common/IPlayerAwards.h"
#include "modules/events_core/EventsPublicApi.h"
#include "modules/events_core/SubControllerLocalization.h"
#include "modules/events_core/SubControllerStartConditions.h"
#include "modules/events_core/SubControllerThemes.h"
#include "modules/events_core/SubControllerUi.h"
#include "modules/events_core/banners/SubControllerBannersAdapter.h"
#include "modules/events_core/packages/SubControllerPackages.h"

namespace modules::events_core
{

/// All that the game hands over. It outlives the controller.
struct EventsControllerInitializationManagers
{
    std::vector<EventTypeControllerBase*> EventTypeControllers; ///< served in this order everywhere
    IEventsAdapterUi& AdapterUi;
    IEventsAdapterLevels& AdapterLevels;
    IEventsAdapterTutorial& AdapterTutorial;
    common::IPlayerAwards& Awards;
    native_bridge::IVellAppInfo& AppController;
    native_bridge::IConfigController& ConfigController;
    native_bridge::IVellAbController& AbController;
    native_bridge::IFreeSpace& FreeSpace;
    net::VNetwork& VNetwork;
    native_bridge::VellZendesk* Zendesk;
    /// Types whose new events never start.
    std::set<std::uint32_t> DisabledNewEventsSubs = {};
    /// Begins without the events that were stored last time.
    bool ClearCachedConfig = false;
    /// Lifts what events show above other canvases.
    std::optional<int> SortingOrder = {};
    /// Null in a game whose events give nothing but awards.
    IEventsAdapterRewards* AdapterRewards = nullptr;
};

/// What an event type gets from the core.
struct EventInitializationData
{
    SubControllerPackages& Packages;
    SubControllerUi& Ui;
    EventsPublicApiUi& PublicUi; ///< is told when an event has a pop-up to show
    SubControllerLocalization& Localization;
    SubControllerThemes& Themes;
    SubControllerStartConditions& StartConditions;
    common::IPlayerAwards& Awards;
    IEventsAdapterRewards* Rewards; ///< null where the game gives none
    IEventsAdapterLevels& Client;
};

/// Runs the timed events that the server offers. What an event is about, its type knows; this is what all
/// types share. The game makes one and talks to its `PublicApi`.
class EventsController final : public core::StaticInstance<EventsController>
{
public:
    explicit EventsController(const EventsControllerInitializationManagers& managers);

    /// Once, when the remote configuration is there. Starts the types with the events that they had last
    /// time, and asks for new ones.
    void Initialize();
    /// Nothing happens in one that the remote configuration has switched off.
    bool IsInitialized() const { return m_isInitialized; }

private:
    void OnSessionStateChanged(native_bridge::VellSessionState state);

    EventsControllerInitializationManagers m_managers;
    bool m_isInitialized = false;

public:
    // In the order in which they need each other.
    SubControllerEventsProcessor EventsProcessor;
    SubControllerNetwork Network;
    SubControllerMasterConfig MasterConfig;
    SubControllerPackages Packages;
    SubControllerUi Ui;
    SubControllerBannersAdapter BannersAdapter;
    SubControllerLocalization Localization;
    SubControllerThemes Themes;
    SubControllerStartConditions StartConditions;
    SubControllerPublicApi PublicApi;

private:
    std::vector<engine::Subscription> m_subscriptions;
};

} // namespace modules::events_core
