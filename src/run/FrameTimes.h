#pragma once

#include "engine/canvas/PaintOrder.h"
#include "run/HeadlessGame.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

namespace run
{

/// For benchmarks whose rounds are frames of the game, with `UseManualTime`: the processor's time for each,
/// without its drawing, which is the graphics device's work.
class FrameTimes
{
public:
    FrameTimes(HeadlessGame& game, benchmark::State& state) : m_game(game), m_state(state) {}
    ~FrameTimes()
    {
        if (m_frames.empty()) return;

        std::ranges::sort(m_frames);
        m_state.counters["99 of 100 under (ms)"] = m_frames[m_frames.size() * 99 / 100] * 1000;
        m_state.counters["longest (ms)"] = m_frames.back() * 1000;
    }

    void Measure(const std::function<void()>& changes = {})
    {
        const double begin = ThreadSeconds();
        if (changes) changes();
        m_game.Run(1.0 / 64);
        engine::PaintOrder order;
        order.Collect(m_game.Running().Scenes().Roots());
        benchmark::DoNotOptimize(order.Items().size());
        m_frames.push_back(ThreadSeconds() - begin);
        m_state.SetIterationTime(m_frames.back());
    }
    std::size_t Count() const { return m_frames.size(); }

private:
    static double ThreadSeconds()
    {
        timespec now{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
    }

    HeadlessGame& m_game;
    benchmark::State& m_state;
    std::vector<double> m_frames;
};

} // namespace run
