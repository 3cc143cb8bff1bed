#include "modules/event_preparation/PreparationEventFeatures.h"

#include "core/VTime.h"
#include "modules/event_preparation/EventPreparationAnalytics.h"
#include "modules/event_preparation/EventPreparationController.h"

namespace modules::event_preparation
{

bool SubControllerDeepLink::TryOpenByDeeplink(const common::DeepLink& deeplink)
{
    if (deeplink.Target != "preparation") return false;

    const auto id = deeplink.NumberParameter<std::uint32_t>("eventid");
    for (const auto& event : std::vector(m_controller.Processor.Events()))
        if ((!id || event->EventId() == *id) && TryOpenEvent(*event))
        {
            EventPreparationAnalytics::Deeplink(event.get(), deeplink.Original);
            return true;
        }
    EventPreparationAnalytics::Deeplink(nullptr, deeplink.Original);
    return false;
}

bool SubControllerDeepLink::TryOpenEvent(PreparationEvent& event)
{
    return core::VTime::Now() < event.FinishDate() &&
           m_controller.Ui.OpenEventScreen(event.EventId(), "g_event_reminder", false);
}

void PreparationEventFeatureAnyLevels::AnyLevelStarted(const events_core::AnyLevel& level)
{
    Tell(level, &PreparationEvent::AnyLevelStarted);
}

void PreparationEventFeatureAnyLevels::AnyLevelCompleted(const events_core::AnyLevel& level)
{
    Tell(level, &PreparationEvent::AnyLevelCompleted);
}

void PreparationEventFeatureAnyLevels::Tell(
    const events_core::AnyLevel& level, void (PreparationEvent::*what)())
{
    const auto& modes = m_controller.Settings().GameModes;
    if (std::ranges::find(modes, level.Mode) == modes.end()) return;
    for (const auto& event : std::vector(m_controller.Processor.Events()))
        (*event.*what)();
}

} // namespace modules::event_preparation
