#pragma once

#include "engine/DateTime.h"
#include "engine/Event.h"
#include "modules/events_core/EventsAdapters.h"
#include "native_bridge/IVellAppController.h"
#include "persistence/records/Collections.h"

namespace modules::events_core
{

/// The kinds of conditions, as events name them. With each goes a number.
enum class EventConditionType : std::uint32_t
{
    DateLocal = 1, ///< seconds since 1970 on the device's clock
    DateUtc = 2,   ///< the same in UTC
    Levels = 3,    ///< finished matches
    Sessions = 4,  ///< the number of the program's session
    Tutorial = 5,
    Days = 6, ///< after the installation, at 7 in the morning
    ImpossibleToLaunch = 100,
};

/// Something that an event waits for. What has come true once stays so.
class IEventStartCondition
{
public:
    virtual ~IEventStartCondition() = default;

    bool IsReached() const { return m_isReached; }
    /// Calls back once, perhaps inside this call. Its wait ends with it.
    void Start(std::function<void()> onReached);
    /// Of the event, when the condition sets it. Known once it has started.
    virtual std::optional<engine::DateTime> TryGetStartDate() const { return {}; }

protected:
    virtual void OnStart() = 0;
    void Reach();

private:
    std::function<void()> m_onReached;
    bool m_isReached = false;
};

using EventStartConditionList = std::vector<std::unique_ptr<IEventStartCondition>>;

/// Makes conditions of what an event's configuration says.
class SubControllerStartConditions
{
public:
    SubControllerStartConditions(
        native_bridge::IVellAppInfo& app, IEventsAdapterTutorial& tutorial, IEventsAdapterLevels& levels)
        : m_app(app), m_tutorial(tutorial), m_levels(levels)
    {
    }

    /// Unknown kinds are left out.
    EventStartConditionList GetConditions(
        const persistence::Dictionary<std::uint32_t, std::uint32_t>& conditions) const;

private:
    std::unique_ptr<IEventStartCondition> Make(EventConditionType type, std::uint32_t value) const;

    native_bridge::IVellAppInfo& m_app;
    IEventsAdapterTutorial& m_tutorial;
    IEventsAdapterLevels& m_levels;
};

/// All that an event waits for. It may be aborted, started anew or destroyed from its own callback.
class CommonEventStartConditions
{
public:
    /// Calls back once all of them are reached, perhaps inside this call; without any, at once.
    void Start(EventStartConditionList conditions, std::function<void()> onReached);
    void Abort() { m_wait.reset(); }
    /// The earliest one that a condition sets.
    std::optional<engine::DateTime> TryGetStartDate() const;

private:
    struct Wait
    {
        EventStartConditionList Conditions;
        std::function<void()> OnReached;
    };

    std::shared_ptr<Wait> m_wait;
};

} // namespace modules::events_core
