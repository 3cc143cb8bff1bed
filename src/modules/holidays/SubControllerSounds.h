#pragma once

#include "modules/events_core/CommonEventSoundsController.h"
#include "modules/holidays/HolidayRecords.h"

namespace modules::holidays
{

/// The sounds that holidays bring along.
class SubControllerSounds
{
public:
    /// The click is the game's own when an event isn't to have another one.
    explicit SubControllerSounds(std::string overrideClickSoundId)
        : m_overrideClickSoundId(std::move(overrideClickSoundId)), m_sounds({})
    {
    }

    void AddSettings(std::uint32_t eventId, EventPackageType source, const sound::SoundEngineSettings& sounds)
    {
        m_sounds.AddSettings(eventId, sounds, std::uint32_t(source));
    }
    void RemoveSettings(std::uint32_t eventId, EventPackageType source)
    {
        m_sounds.RemoveSettings(eventId, std::uint32_t(source));
    }

    void PlayClickSound(std::uint32_t eventId) const;
    /// New things appear in the picture.
    void PlayAnimationSound(std::uint32_t eventId) const;
    void StopAllSounds() const;

private:
    std::string m_overrideClickSoundId;
    events_core::CommonEventSoundsController m_sounds;
};

} // namespace modules::holidays
