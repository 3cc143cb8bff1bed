#pragma once

#include "sound/BaseMixerController.h"

namespace sound
{

/// Plays sound effects, each no more often at once than it allows.
class BaseSoundController
{
public:
    BaseSoundController(BaseMixerController& mixer, bool mute) : m_baseMixerController(mixer), m_mute(mute) {}

    /// One that may not play drops its callback too.
    void PlaySound(const SoundModel& soundModel, float firstPlayDelaySeconds = 0,
        std::uint32_t repeatTime = 1, std::function<void()> onPlaySoundFinished = {});
    void UpdateMute(bool mute);

    void StopLast(const std::string& id) { m_baseMixerController.StopLast(id); }
    void StopAll(const std::string& id) { m_baseMixerController.StopAll(id); }
    void StopAll() { m_baseMixerController.StopAll(AudioCategory::Sound); }
    int GetPlayingSounds(const std::string& id) const { return m_baseMixerController.GetPlayingSounds(id); }

private:
    BaseMixerController& m_baseMixerController;
    bool m_mute;
};

} // namespace sound
