#pragma once

#include "engine/TestHost.h"
#include "engine/audio/TestEar.h"
#include "sound/SoundModel.h"

#include <cmath>

namespace sound
{

/// For tests: a clip that is nothing but a steady level. Levels add up, so the sum tells what is playing.
inline AudioClipModel TestClip(float level, double seconds)
{
    const engine::AudioSamples samples{
        std::vector<std::int16_t>(std::size_t(seconds * 48000) * 2, std::int16_t(level * 32768)), 48000};
    return {std::make_shared<engine::AudioClip>(samples)};
}

/// For tests: a host with a listener.
struct TestRoom
{
    /// What is heard at the end of this time.
    float LevelAfter(double seconds)
    {
        Ear.Take();
        Test.Run(seconds);
        return std::round(Ear.Take().back() * 100) / 100;
    }

    engine::TestHost Test;
    engine::TestEar Ear{Test.Running};
};

} // namespace sound
