#pragma once

#include <algorithm>
#include <utility>

namespace engine
{

/// A still screen sleeps until something is due. Hangs on the host; whoever waits for a moment says so in
/// each frame. What other threads and the player do wakes it at once.
class Alarm
{
public:
    /// The next frame comes within so many seconds.
    void RingIn(double seconds) { m_seconds = std::min(m_seconds, seconds); }
    /// How long nothing will happen by itself, as far as is known since the last call.
    double TakeSeconds() { return m_rest = std::max(std::exchange(m_seconds, LongestSleep), 0.); }
    /// How much of this frame the screen may have slept through. Once: the next one has its own.
    double TakeRest() { return std::exchange(m_rest, 0.); }

    /// Something waits for the next frame; from any thread.
    static void Ring();
    /// All that has rung until now is about to be seen to.
    static void Silence();
    /// What wakes the main thread. It may be called on any thread, also after the host's end.
    static void SetBell(void (*bell)());

private:
    /// For what nobody told, such as the device's clock being set.
    static constexpr double LongestSleep = 1;

    double m_seconds = 0;
    double m_rest = 0;
};

} // namespace engine
