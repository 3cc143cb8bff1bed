/*
 * Adds a fixed step to the state and scrambles a copy of it, so one number carries the whole
 * sequence.
 */
#include "engine/Random.h"

namespace engine
{

std::uint64_t Random::Next()
{
    std::uint64_t mixed = m_state += 0x9E3779B97F4A7C15;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
    return mixed ^ mixed >> 31;
}

int Random::Range(int from, int to)
{
    if (to <= from) return from;

    const auto count = std::uint64_t(std::int64_t(to) - from);
    // The high 32 bits, scaled by `count`, give 0 to `count` - 1 without a division.
    return int(from + std::int64_t((Next() >> 32) * count >> 32));
}

float Random::Range(float from, float to)
{
    return from + (to - from) * Share();
}

} // namespace engine
