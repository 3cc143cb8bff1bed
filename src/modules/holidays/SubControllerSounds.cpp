#include "modules/holidays/SubControllerSounds.h"

#include "sound/PlaybackController.h"

#include <fmt/format.h>

namespace modules::holidays
{

namespace
{

void PlayHolidaySound(std::string_view name, std::uint32_t eventId, EventPackageType source)
{
    sound::PlaybackController::PlaySound(fmt::format("{}_{}_{}", name, eventId, std::uint32_t(source)));
}

} // namespace

void SubControllerSounds::PlayClickSound(std::uint32_t eventId) const
{
    if (m_overrideClickSoundId.empty())
        PlayHolidaySound("um_ev_preparation_click", eventId, EventPackageType::Banner);
    else
        sound::PlaybackController::PlaySound(m_overrideClickSoundId);
}

void SubControllerSounds::PlayAnimationSound(std::uint32_t eventId) const
{
    PlayHolidaySound("um_ev_preparation_animation", eventId, EventPackageType::Resources);
}

void SubControllerSounds::StopAllSounds() const
{
    sound::PlaybackController::StopAllSounds();
}

} // namespace modules::holidays
