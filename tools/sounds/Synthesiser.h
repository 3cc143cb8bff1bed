#pragma once

#include "Recipes.h"

#include <vector>

namespace sounds
{

constexpr int SampleRate = 48000;

using Samples = std::vector<float>;

/// One take of a sound, as loud as its recipe says. A sound of several takes is played a little differently
/// each time; the same take is the same on every machine.
Samples Play(const Sound& sound, int take);

} // namespace sounds
