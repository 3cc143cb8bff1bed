#pragma once

#include "engine/audio/AudioOutput.h"

#include <cmath>
#include <utility>
#include <vector>

namespace engine
{

/// For tests: hears what a host plays into nothing.
class TestEar
{
public:
    explicit TestEar(Host& host)
        : m_rendered(host.State<AudioOutput>().Rendered.Subscribe(
              [this](std::span<const float> samples)
              {
                  for (std::size_t i = 0; i < samples.size(); i += 2)
                      m_left.push_back(samples[i]);
              }))
    {
    }

    /// The left channel since the last call.
    std::vector<float> Take() { return std::exchange(m_left, {}); }

    /// The largest sample since the last call.
    float TakePeak()
    {
        float peak = 0;
        for (const float sample : Take())
            peak = std::max(peak, std::abs(sample));
        return peak;
    }

private:
    std::vector<float> m_left;
    Subscription m_rendered;
};

} // namespace engine
