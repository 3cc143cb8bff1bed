#pragma once

#include "sound/SoundEngineSettings.h"

namespace modules::liveops
{

/// What is heard of live ops: all their banners, screens and pop-ups play it here.
class LiveOpsSubControllerSounds
{
public:
    enum class SoundPlacement
    {
        ButtonClick = 0,
        TrophySound = 1, ///< a medal appears
        WinSound = 2,    ///< something is complete
    };

    LiveOpsSubControllerSounds();
    ~LiveOpsSubControllerSounds();
    LiveOpsSubControllerSounds(const LiveOpsSubControllerSounds&) = delete;
    LiveOpsSubControllerSounds& operator=(const LiveOpsSubControllerSounds&) = delete;

    void PlaySound(SoundPlacement placement) const;

private:
    std::shared_ptr<const sound::SoundEngineSettings> m_sounds;
};

} // namespace modules::liveops
