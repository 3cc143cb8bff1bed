#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

/// There are always two channels: a single one would reach two speakers at half its level.
struct AudioSamples
{
    std::vector<std::int16_t> LeftAndRight; ///< by turns
    int Rate = 0;                           ///< pairs a second

    double Seconds() const { return Rate ? double(LeftAndRight.size() / 2) / Rate : 0; }
};

/// From the bytes of an Ogg Vorbis file. Throws when they are none, or hold more than ten minutes.
AudioSamples DecodeOgg(std::string_view ogg);

/// A sound, decoded when it is played for the first time: dozens wait in memory that are never heard.
class AudioClip
{
public:
    explicit AudioClip(std::string ogg) : m_ogg(std::move(ogg)) {}
    explicit AudioClip(AudioSamples samples) : m_samples(std::move(samples)) {}

    /// None, and an error in the log, when it is damaged.
    const AudioSamples& Samples() const;

private:
    mutable std::string m_ogg;
    mutable AudioSamples m_samples;
};

} // namespace engine
