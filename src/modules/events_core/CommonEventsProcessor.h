#pragma once

#include "modules/events_core/EventTypeControllerBase.h"

namespace modules::events_core
{

/// One live event of a type.
class ICommonEventInstance
{
public:
    virtual ~ICommonEventInstance() = default;

    virtual std::uint32_t EventId() const = 0;
    virtual bool IsLevelsValid() const = 0;
    /// Once, when the processor knows it already.
    virtual void Initialize() = 0;
    virtual void UpdateConfig(const MasterConfigEvent& config) = 0;
};

/// Keeps the live events of one type in step with the server's list. What a valid event is, and when one has
/// ended, its subclass knows.
template <std::derived_from<ICommonEventInstance> T>
class CommonEventsProcessorBase : public IEventTypeProviderEventsStates
{
public:
    explicit CommonEventsProcessorBase(std::uint32_t eventTypeId) : m_eventTypeId(eventTypeId) {}

    void SetEvents(const std::vector<MasterConfigEvent>& configs)
    {
        MarkEventsFinishedAsRemoved(configs);
        for (const MasterConfigEvent& config : configs)
        {
            if (config.Meta.EventId == 0 || !IsConfigValid(config))
            {
                WorkWithInvalidConfig(config);
                continue;
            }
            const Ending ending = IsEventFinished(config);
            if (ending == Ending::Fully) continue;
            if (ending == Ending::ByRemove) RestoreRemovedEvent(config);
            if (T* event = GetEvent(config.Meta.EventId))
                event->UpdateConfig(config);
            else
                CreateEvent(config);
        }
    }

    /// In the order in which they came.
    const std::vector<std::unique_ptr<T>>& Events() const { return m_events; }
    engine::EventSource<>& OnEventCollectionModified() { return m_modified; }
    /// Null when there is none.
    T* GetEvent(std::uint32_t eventId) const
    {
        const auto found =
            std::ranges::find_if(m_events, [&](const auto& event) { return event->EventId() == eventId; });
        return found == m_events.end() ? nullptr : found->get();
    }

    /// The event may be calling at this moment: whoever gets it lets it go afterwards.
    [[nodiscard]] std::unique_ptr<T> MoveToFullyFinished(const T& event)
    {
        const auto found = std::ranges::find(m_events, &event, &std::unique_ptr<T>::get);
        if (found == m_events.end()) return nullptr;

        MoveEventToFullyFinished(event);
        std::unique_ptr<T> moved = std::move(*found);
        m_events.erase(found);
        m_modified.Raise();
        return moved;
    }

    EventInfoSource& EventLaunched() final { return m_launched; }
    EventInfoSource& EventFinished() final { return m_finished; }
    EventInfoSource& EventLevelsValidated() final { return m_levelsValidated; }
    bool IsLevelsValidated(std::uint32_t eventId) final
    {
        const T* event = GetEvent(eventId);
        return event && event->IsLevelsValid();
    }
    std::vector<EventPlayInfo> GetEventsInfos() override
    {
        std::vector<EventPlayInfo> infos;
        for (const auto& event : m_events)
            if (const auto info = GetEventInfo(*event)) infos.push_back(*info);
        return infos;
    }

protected:
    enum class Ending
    {
        None,
        ByRemove, ///< only because the server no longer had it
        Partly,   ///< it still has something to show
        Fully,
    };

    virtual std::optional<EventPlayInfo> GetEventInfo(const T& event) = 0;
    /// All that the server has.
    virtual void MarkEventsFinishedAsRemoved(const std::vector<MasterConfigEvent>& presentedConfigs) = 0;
    virtual bool IsConfigValid(const MasterConfigEvent& config) = 0;
    virtual void WorkWithInvalidConfig(const MasterConfigEvent&) {}
    virtual Ending IsEventFinished(const MasterConfigEvent& config) = 0;
    virtual void RestoreRemovedEvent(const MasterConfigEvent& config) = 0;
    virtual std::unique_ptr<T> CreateEventInstance(const MasterConfigEvent& config) = 0;
    virtual void MoveEventToFullyFinished(const T& event) = 0;

    void CreateEvent(const MasterConfigEvent& config)
    {
        T& event = *m_events.emplace_back(CreateEventInstance(config));
        event.Initialize();
        m_modified.Raise();
    }

    // The segment is that of the event's content.
    void InvokeLaunched(std::uint32_t eventId, std::uint32_t segment)
    {
        m_launched.Raise({m_eventTypeId, eventId}, segment);
    }
    void InvokeFinished(std::uint32_t eventId, std::uint32_t segment)
    {
        m_finished.Raise({m_eventTypeId, eventId}, segment);
    }
    void InvokeLevelsValidated(std::uint32_t eventId, std::uint32_t segment)
    {
        m_levelsValidated.Raise({m_eventTypeId, eventId}, segment);
    }

private:
    std::uint32_t m_eventTypeId;
    std::vector<std::unique_ptr<T>> m_events;
    engine::Event<CommonEventsProcessorBase> m_modified;
    engine::Event<CommonEventsProcessorBase, const EventKey&, std::uint32_t> m_launched, m_finished,
        m_levelsValidated;
};

} // namespace modules::events_core
