#include "bindings/liveops/LiveOpsWrapper.h"
#include "core/di/ProjectContext.h"
#include "modules/liveops/screens/postcards/ParticleMaker.h"
#include "modules/liveops/screens/postcards/PostcardsViewer.h"
#include "run/FrameTimes.h"
#include "services/Services.h"

namespace modules::liveops
{

namespace
{

/// Cards slide to and fro while sparks fly.
void FramesOfSlidingPostcards(benchmark::State& state)
{
    services::Services services;
    services.LiveOps.Tell({"postcards", "190000"}, engine::VirtualClock::DefaultStart);
    run::HeadlessGame game({.SkipsLessons = true, .Services = services.Server.Url(), .Scene = "Menu"});
    game.Run(4);
    auto& liveOps = core::Need<bindings::LiveOpsWrapper>().Controller();
    // The last card has the most stamps.
    const auto levels = liveOps.CurrentEvent()->Stages().LevelsProgress().Levels;
    for (const LiveOpsLevel& level : levels)
        if (level.Stage < 2) liveOps.Levels.OnLevelFinish(level.LevelId, 60);
    liveOps.CurrentEvent()->VisitReward();
    if (!liveOps.Screens.OpenLiveOpsEventScreen(LiveOpsScreenPlacement::Banner))
        return state.SkipWithError("The screen doesn't open");
    game.Run(2);

    PostcardsViewer* cards = nullptr;
    ParticleMaker* burst = nullptr;
    for (engine::Object* root : game.Running().Scenes().Roots())
    {
        if (!cards) cards = root->FindBelow<PostcardsViewer>();
        if (!burst) burst = root->FindBelow<ParticleMaker>();
    }
    run::FrameTimes frames(game, state);
    for (auto _ : state)
    {
        if (frames.Count() % 24 == 0)
            cards->MoveContentToSlideIndex(cards->SelectedSlideIndex() == 2 ? 1 : 2, true);
        if (frames.Count() % 96 == 0) burst->RenderForSecondsFromParticles(true);
        frames.Measure();
    }
}
BENCHMARK(FramesOfSlidingPostcards)->UseManualTime()->Iterations(5'000)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace modules::liveops
