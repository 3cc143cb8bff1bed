/*
 * Measures the cost of one host frame while a thousand tweens, each lasting a million seconds,
 * move an object of their own.
 */
#include "engine/Tween.h"
#include "engine/Host.h"

#include <benchmark/benchmark.h>

namespace engine
{

namespace
{

void RunningTweens(benchmark::State& state)
{
    VirtualClock clock;
    Host host(clock);
    for (int i = 0; i < 1000; ++i)
        Tween::MoveLocal(host.Scenes().Persistent().AddChild("moved"), Vector3(1, 1, 0), 1e6);
    for (auto _ : state)
    {
        clock.Advance(0.01);
        host.Frame();
    }
}
BENCHMARK(RunningTweens);

} // namespace

} // namespace engine
