#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine
{

/// A sound in memory. It always has two channels: single ones would reach two speakers at half their level.
struct AudioClip
{
    std::vector<std::int16_t> Samples; ///< left and right by turns
    int Rate = 0;                      ///< pairs a second

    double Seconds() const { return Rate ? double(Samples.size() / 2) / Rate : 0; }
};

/// From the bytes of an Ogg Vorbis file. Throws when they are none, or hold more than ten minutes.
std::shared_ptr<const AudioClip> DecodeAudioClip(std::string_view ogg);

} // namespace engine
