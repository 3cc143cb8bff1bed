#pragma once

#include "modules/common/StartConditions.h"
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

/// Makes conditions of what an event's configuration says.
class SubControllerStartConditions
{
public:
    SubControllerStartConditions(
        native_bridge::IVellAppInfo& app, IEventsAdapterTutorial& tutorial, IEventsAdapterLevels& levels)
        : m_app(app), m_tutorial(tutorial), m_levels(levels)
    {
    }

    using Configured = persistence::Dictionary<std::uint32_t, std::uint32_t>;

    /// Unknown kinds are left out, and handed back.
    common::StartConditionList GetConditions(
        const Configured& conditions, Configured* unknown = nullptr) const;

private:
    std::unique_ptr<common::IStartCondition> Make(EventConditionType type, std::uint32_t value) const;

    native_bridge::IVellAppInfo& m_app;
    IEventsAdapterTutorial& m_tutorial;
    IEventsAdapterLevels& m_levels;
};

} // namespace modules::events_core
