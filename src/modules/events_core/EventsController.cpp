#include "modules/events_core/EventsController.h"

#include "modules/common/DateTimer.h"

namespace modules::events_core
{

EventsController::EventsController(const EventsControllerInitializationManagers& managers)
    : m_managers(managers), EventsProcessor(managers.EventTypeControllers, managers.DisabledNewEventsSubs),
      Network(managers.VNetwork, managers.AppController, managers.AbController, EventsProcessor),
      MasterConfig(Network), Packages(Network, managers.FreeSpace),
      Ui(managers.AdapterUi, managers.Zendesk, managers.SortingOrder), BannersAdapter(EventsProcessor),
      StartConditions(managers.AppController, managers.AdapterTutorial, managers.AdapterLevels),
      PublicApi{EventsPublicApiLevels(EventsProcessor), EventsPublicApiUi(EventsProcessor),
          EventsPublicApiEvents(EventsProcessor, MasterConfig)}
{
    if (!Instance()) BecomeInstance();
}

void EventsController::Initialize()
{
    if (m_managers.ConfigController.GetConfigValue("events_core_enabled", 1) != 1) return;

    m_subscriptions.push_back(m_managers.AppController.SessionStateChanged().Subscribe(
        [this](native_bridge::VellSessionState state) { OnSessionStateChanged(state); }));
    m_subscriptions.push_back(MasterConfig.MasterConfigReceived.Subscribe(
        [this](const auto& config) { EventsProcessor.SetEvents(config); }));
    Packages.Initialize();
    BannersAdapter.Initialize();
    PublicApi.Events.Initialize();
    for (EventTypeControllerBase* type : EventsProcessor.AllTypes())
        m_subscriptions.push_back(
            type->ProviderLevels().RequestLevelStart().Subscribe([this](const EventPlayRequest& request)
                { m_managers.AdapterLevels.RequestLevelStart(request); }));

    const EventInitializationData core{Packages, Ui, PublicApi.Ui, Localization, Themes, StartConditions,
        m_managers.Awards, m_managers.AdapterRewards, m_managers.AdapterLevels};
    bool isCachedConfigUsable = !m_managers.ClearCachedConfig;
    for (EventTypeControllerBase* type : EventsProcessor.AllTypes())
        engine::Host::Current().Guard(
            [&]
            {
                if (type->Initialize(core) == EventTypeControllerBase::CachedConfig::Clear)
                    isCachedConfigUsable = false;
            });
    for (const EventTypeControllerBase* type : EventsProcessor.AllTypes())
        EventsProcessor.SendAvailability(*type);

    m_isInitialized = true;
    if (isCachedConfigUsable)
        MasterConfig.RequestCachedMasterConfig();
    else
        MasterConfig.RemoveCachedMasterConfig();
    MasterConfig.RequestMasterConfig();
}

void EventsController::OnSessionStateChanged(native_bridge::VellSessionState state)
{
    if (state == native_bridge::VellSessionState::started)
    {
        common::DateTimer::CheckAll(); // what is over by now isn't asked for any more
        MasterConfig.RequestMasterConfig();
        Packages.OnSessionChanged();
    }
    EventsProcessor.OnSessionStateChanged(state);
}

} // namespace modules::events_core
