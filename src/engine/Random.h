#pragma once

#include <cstddef>
#include <cstdint>

namespace engine
{

/// A seeded source of chance: the same seed gives the same numbers on every machine.
class Random
{
public:
    explicit Random(std::uint64_t seed) : m_state(seed) {}

    std::uint64_t Next();

    /// From `from` up to, but without, `to`. `from` where there is nothing between them.
    int Range(int from, int to);
    std::size_t Index(std::size_t count) { return std::size_t(Range(0, int(count))); }
    /// From `from` to `to`.
    float Range(float from, float to);
    /// From 0 up to, but without, 1.
    float Share() { return float(Next() >> 40) * 0x1p-24f; }

    std::uint64_t State() const { return m_state; }

private:
    std::uint64_t m_state;
};

} // namespace engine
