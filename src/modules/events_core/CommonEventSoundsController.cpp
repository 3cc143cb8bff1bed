/*
 * Adds an event's sounds to the shared playback under names of their own, and keeps the same
 * pointer in m_settings so that exactly those can be taken out again, at the latest by the
 * destructor.
 */
#include "modules/events_core/CommonEventSoundsController.h"

#include "sound/PlaybackController.h"

#include <fmt/format.h>

namespace modules::events_core
{

using sound::PlaybackController;

CommonEventSoundsController::~CommonEventSoundsController()
{
    for (const auto& [event, settings] : m_settings)
        PlaybackController::RemoveSettings(settings);
}

void CommonEventSoundsController::AddSettings(
    std::uint32_t eventId, sound::SoundEngineSettings settings, std::uint32_t part)
{
    RemoveSettings(eventId, part);
    // The names must be changed before the settings are shared, since they are const from then on.
    // Part 0 stands for the event itself and adds no second number.
    for (sound::SoundModel& sound : settings.SoundsModels)
        sound.Id += part == 0 ? fmt::format("_{}", eventId) : fmt::format("_{}_{}", eventId, part);
    auto& kept = m_settings[{eventId, part}];
    kept = std::make_shared<sound::SoundEngineSettings>(std::move(settings));
    PlaybackController::AddSettings(kept);
}

void CommonEventSoundsController::RemoveSettings(std::uint32_t eventId, std::uint32_t part)
{
    // For an unknown key the extracted node is empty, and nothing happens.
    if (const auto removed = m_settings.extract({eventId, part}))
        PlaybackController::RemoveSettings(removed.mapped());
}

void CommonEventSoundsController::SoundClick() const
{
    PlaybackController::PlaySound(m_clickId);
}

} // namespace modules::events_core
