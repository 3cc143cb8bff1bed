/*
 * Measures what a frame costs when there is next to nothing to do: once with many idle objects,
 * once with many sleeping routines on a single component. Setup stays outside the timed loop.
 */
#include "engine/Host.h"

#include <benchmark/benchmark.h>

namespace engine
{

namespace
{

struct BenchSleeper : Component
{
    // Never finishes, so the number of waiting routines stays the same throughout.
    Routine Sleep()
    {
        for (;;)
            co_await Seconds(1000);
    }
};

void IdleObjects(benchmark::State& state)
{
    VirtualClock clock;
    Host host(clock);
    for (int i = 0; i < 2000; ++i)
        host.Scenes().Persistent().AddChild("idle").Add<BenchSleeper>();
    for (auto _ : state)
        host.Frame();
}
BENCHMARK(IdleObjects);

void WaitingRoutines(benchmark::State& state)
{
    VirtualClock clock;
    Host host(clock);
    auto& sleeper = host.Scenes().Persistent().Add<BenchSleeper>();
    for (int i = 0; i < 1000; ++i)
        sleeper.StartRoutine(sleeper.Sleep());
    for (auto _ : state)
        host.Frame();
}
BENCHMARK(WaitingRoutines);

} // namespace

} // namespace engine
