#include "modules/holidays/screen/HolidayScreenRun.h"
#include "run/FrameTimes.h"

namespace modules::holidays
{

namespace
{

/// All three gifts of a holiday one after the other, with all that they bring.
void FramesOfAReveal(benchmark::State& state)
{
    HolidayScreenRun run;
    run.Win(9);
    run.Open(1);
    run::FrameTimes frames(run.Game, state);
    for (auto _ : state)
        frames.Measure();
    if (!run.Game.IsReady("lantern_guests")) state.SkipWithError("The guests haven't come");
}
BENCHMARK(FramesOfAReveal)->UseManualTime()->Iterations(64 * 16)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace modules::holidays
