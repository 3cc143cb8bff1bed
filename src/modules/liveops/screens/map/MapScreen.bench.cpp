#include "bindings/liveops/LiveOpsWrapper.h"
#include "core/di/ProjectContext.h"
#include "modules/liveops/screens/map/MapController.h"
#include "run/FrameTimes.h"
#include "services/Services.h"

namespace modules::liveops
{

namespace
{

struct MapRun
{
    explicit MapRun(double delayOfPictures = 0)
    {
        Services.LiveOps.Tell({"map", "80000"}, engine::VirtualClock::DefaultStart);
        if (delayOfPictures > 0)
            Services.Server.SetFault(
                "/liveops/first/packages/map_resources", {services::Fault::Kind::Delay, delayOfPictures});
        Game.Run(4);
        LiveOps().CommonProgress.CompleteTutorial(LiveOpsEventType::map);
    }

    LiveOpsController& LiveOps() { return core::Need<bindings::LiveOpsWrapper>().Controller(); }
    void Open() { LiveOps().Screens.OpenLiveOpsEventScreen(LiveOpsScreenPlacement::Banner); }

    services::Services Services;
    run::HeadlessGame Game{{.SkipsLessons = true, .Services = Services.Server.Url(), .Scene = "Menu"}};
};

void FramesOfOpeningMap(benchmark::State& state)
{
    constexpr std::size_t FramesOfOpening = 30;
    MapRun run;
    run::FrameTimes frames(run.Game, state);
    for (auto _ : state)
        if (frames.Count() % FramesOfOpening == 0)
        {
            run.LiveOps().Game().Windows.CloseAll();
            frames.Measure([&] { run.Open(); });
        }
        else
            frames.Measure();
}
BENCHMARK(FramesOfOpeningMap)->UseManualTime()->Iterations(600)->Unit(benchmark::kMicrosecond);

/// The player waits for the pictures: they come, are unpacked, and the map opens by itself.
void FramesOfAwaitingMap(benchmark::State& state)
{
    MapRun run(8);
    run.Game.Tap("LiveEventBanner");
    run::FrameTimes frames(run.Game, state);
    for (auto _ : state)
        frames.Measure();
    if (run.Game.TopWindow() != "event_screen") state.SkipWithError("The map didn't open");
}
BENCHMARK(FramesOfAwaitingMap)->UseManualTime()->Iterations(600)->Unit(benchmark::kMicrosecond);

void FramesOfScrollingMap(benchmark::State& state)
{
    MapRun run;
    run.Open();
    run.Game.Run(1);
    const auto& levels = run.LiveOps().CurrentEvent()->Stages().LevelsProgress().Levels;
    MapController* map = nullptr;
    for (engine::Object* root : run.Game.Running().Scenes().Roots())
        if (!map) map = root->FindBelow<MapController>();
    if (!map) return state.SkipWithError("There is no map");

    map->UnlockBridgesBelow(levels.back().Stage); // with all clouds in motion
    run::FrameTimes frames(run.Game, state);
    for (auto _ : state)
    {
        constexpr std::size_t Way = 240;
        const std::size_t step = frames.Count() % (2 * Way);
        const float position = float(std::min(step, 2 * Way - step)) / Way;
        frames.Measure([&] { map->Scroll().SetNormalisedPosition(engine::Axis::Vertical, position); });
    }
}
BENCHMARK(FramesOfScrollingMap)->UseManualTime()->Iterations(5'000)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace modules::liveops
