#pragma once

#include "engine/audio/AudioClip.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace sound
{

enum class AudioCategory : std::uint8_t
{
    Sound = 0,
    Music = 1,
};

/// A clip and how it may vary.
struct AudioClipModel
{
    std::shared_ptr<const engine::AudioClip> AudioClip;
    float MinPitch = 1;
    float MaxPitch = 1;
    float VolumeFactor = 1;

    float GetRandomPitchBetweenMinAndMax() const;
};

struct SoundModel
{
    std::string Id;
    float MaxCountSameTime = 0;                  ///< 0 is no limit
    std::vector<AudioClipModel> AudioClipModels; ///< one of them, by chance, at each play
};

struct MusicPlaylist
{
    std::string Id;
    bool ShuffleClips = false;
    std::vector<AudioClipModel> AudioClipModels;
};

} // namespace sound
