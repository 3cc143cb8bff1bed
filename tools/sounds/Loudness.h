#pragma once

#include <span>

namespace sounds
{

/// Of the loudest fifth of a second, about as long as the ear adds up, in decibels below full scale, weighted
/// by frequency as in broadcasting (ITU-R BS.1770).
double LoudnessOf(std::span<const float> samples);

/// How many decibels of it a phone's small speaker keeps to itself: it plays little below 500 Hz.
double LossOnPhone(std::span<const float> samples);

float Peak(std::span<const float> samples);

} // namespace sounds
