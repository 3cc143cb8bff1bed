/*
 * Finds the event a level belongs to by its id and hands the news on to it, to the statistics or
 * to both. News for an event that the processor no longer lists is dropped silently.
 */
#include "modules/holidays/SubControllerLevels.h"

#include "modules/holidays/HolidayController.h"

namespace modules::holidays
{

using events_core::EventsCoreAnalytics;

std::optional<platform::Bytes> SubControllerLevels::GetBytesFromLevelPack(
    std::uint32_t eventId, std::uint32_t fileHash)
{
    const auto event = m_controller.Processor.GetEvent(eventId);
    // Empty both when the event isn't listed and when its packages don't give these bytes; the
    // caller can't tell which.
    return event ? event->Packages.GetLevelsBytes(fileHash) : std::nullopt;
}

void SubControllerLevels::EventLevelStarted(const EventPlayRequest& request)
{
    if (const auto event = m_controller.Processor.GetEvent(request.EventId))
        event->EventLevelStarted(request);
}

void SubControllerLevels::EventLevelProgressChanged(const EventPlayRequest& request, float progress)
{
    if (const auto event = m_controller.Processor.GetEvent(request.EventId))
        event->EventLevelProgressChanged(request, progress);
}

void SubControllerLevels::EventLevelCompleted(
    const EventPlayRequest& request, std::uint32_t seconds, const events_core::EventBoosters& boosters)
{
    const auto event = m_controller.Processor.GetEvent(request.EventId);
    if (!event) return;

    // Reported before the event handles the completion, so the stage and segment are those from
    // before it.
    EventsCoreAnalytics::LevelFinish(
        request, event->AnalyticsMeta(), event->Data().ContentSegment, event->Stage(), boosters, seconds);
    event->EventLevelCompleted(request);
}

void SubControllerLevels::EventLevelLose(const EventPlayRequest& request, std::uint32_t seconds)
{
    // A loss goes to the statistics alone; the event itself isn't told.
    if (const auto event = m_controller.Processor.GetEvent(request.EventId))
        EventsCoreAnalytics::LevelLose(
            request, event->AnalyticsMeta(), event->Data().ContentSegment, event->Stage(), seconds);
}

} // namespace modules::holidays
