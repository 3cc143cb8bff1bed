#include "modules/holidays/HolidayFeatures.h"

#include "core/VTime.h"
#include "modules/holidays/HolidayAnalytics.h"
#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

bool SubControllerDeepLink::TryOpenByDeeplink(const common::DeepLink& deeplink)
{
    if (deeplink.Target != "preparation") return false;

    const auto id = deeplink.NumberParameter<std::uint32_t>("eventid");
    for (const auto& event : std::vector(m_controller.Processor.Events()))
        if ((!id || event->EventId() == *id) && TryOpenEvent(*event))
        {
            HolidayAnalytics::Deeplink(event.get(), deeplink.Original);
            return true;
        }
    HolidayAnalytics::Deeplink(nullptr, deeplink.Original);
    return false;
}

bool SubControllerDeepLink::TryOpenEvent(Holiday& event)
{
    return core::VTime::Now() < event.FinishDate() &&
           m_controller.Ui.OpenEventScreen(event.EventId(), "g_event_reminder", false);
}

void HolidayFeatureAnyLevels::AnyLevelStarted(const events_core::AnyLevel& level)
{
    Tell(level, &Holiday::AnyLevelStarted);
}

void HolidayFeatureAnyLevels::AnyLevelCompleted(const events_core::AnyLevel& level)
{
    Tell(level, &Holiday::AnyLevelCompleted);
}

void HolidayFeatureAnyLevels::Tell(const events_core::AnyLevel& level, void (Holiday::*what)())
{
    const auto& modes = m_controller.Settings().GameModes;
    if (std::ranges::find(modes, level.Mode) == modes.end()) return;
    for (const auto& event : std::vector(m_controller.Processor.Events()))
        (*event.*what)();
}

} // namespace modules::holidays
