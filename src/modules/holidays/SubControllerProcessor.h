#pragma once

#include "modules/events_core/EventTypeControllerBase.h"
#include "modules/holidays/Holiday.h"

namespace modules::holidays
{

/// All holidays that there are at the moment, in step with the server's list.
class SubControllerProcessor final : public events_core::IEventTypeProviderEventsStates
{
public:
    using Event = std::shared_ptr<Holiday>;
    using Configs = std::vector<MasterConfigEvent>;

    explicit SubControllerProcessor(HolidayController& controller) : m_controller(controller) {}

    /// True when this version of the module runs for the first time.
    bool Initialize();
    void SetEvents(const Configs& configEvents);
    void OnSessionStateChanged(native_bridge::VellSessionState state);

    /// In the order in which they came. Whoever changes one walks over a copy: it may go.
    const std::vector<Event>& Events() const { return m_events; }
    /// Null when there is none.
    Event GetEvent(std::uint32_t eventId) const;
    std::vector<std::uint32_t> GetCachedEventsIds(HolidayState state) const;

    // Of all events together.

    bool IsTutorialPopUpShown() const { return m_data->Data.IsTutorialPopUpShown; }
    void SetTutorialPopUpShown() { m_data->Set<&EventsPersistantData::IsTutorialPopUpShown>(true); }
    bool IsPlayButtonPressed() const { return m_data->Data.IsPlayButtonPressed; }
    void SetPlayButtonPressed() { m_data->Set<&EventsPersistantData::IsPlayButtonPressed>(true); }

    EventInfoSource& EventLaunched() override { return m_launched; }
    EventInfoSource& EventFinished() override { return m_finished; }
    EventInfoSource& EventLevelsValidated() override { return m_levelsValidated; }
    bool IsLevelsValidated(std::uint32_t eventId) override;
    std::vector<events_core::EventPlayInfo> GetEventsInfos() override;

private:
    using ConfigFile = events_core::CommonEventDataProvider<EventConfigData>;

    Configs SelectUsable(const Configs& configEvents) const;
    /// What an entry lacks, the one before it has; and a holiday that is won keeps its medal. None when a
    /// package is missing all the same.
    std::optional<MasterConfigEvent> Complete(MasterConfigEvent config) const;
    /// Those that were stored and that the server has forgotten meanwhile, to be wound up like all others.
    void FindForgottenEvents(const Configs& present);
    /// What waited for the event to come back.
    void RemoveEnded(std::uint32_t eventId);
    void DropPackagesOfCachedEvents();
    Event AddEvent(const MasterConfigEvent& config);
    void OnStateChanged(const Holiday& event, HolidayState state);

    ConfigFile OpenConfig(std::uint32_t eventId) const;
    const CachedEventPersistantData* FindCached(std::uint32_t eventId) const;
    void SetCached(std::uint32_t eventId, HolidayState state);

    HolidayController& m_controller;
    std::optional<events_core::CommonEventDataProvider<EventsPersistantData>> m_data;
    std::vector<Event> m_events;
    std::map<std::uint32_t, std::array<engine::Subscription, 2>> m_subscriptions;
    bool m_isFirstSetEvents = true;
    bool m_isNewModuleVersion = false;
    engine::Event<SubControllerProcessor, const events_core::EventKey&, std::uint32_t> m_launched, m_finished,
        m_levelsValidated;
};

} // namespace modules::holidays
