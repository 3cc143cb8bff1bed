#include "core/di/ProjectContext.h"
#include "engine/canvas/PaintOrder.h"
#include "modules/awards/AwardsManager.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"
#include "ui/controls/RecycledListView.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace bindings
{

namespace
{

double AwardsThreadSeconds()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

/// A hundred medals, from end to end and back, again and again.
void FramesOfAHundredAwards(benchmark::State& state)
{
    using namespace modules::awards;
    run::HeadlessGame game({.SkipsLessons = true});
    game.Run(3);
    const std::uint32_t week = services::WeekOf(engine::VirtualClock::DefaultStart);
    std::vector<ClaimAwardModel> medals;
    for (std::uint32_t i = 0; i < 100; ++i)
        medals.push_back(
            {.AwardId = services::AwardId(services::AwardGiver::Tournaments, week - i / 4, i % 4),
                .Type = AwardType::Event,
                .AdditionalParams = {{CrownTypeKey, 100 * (i % 4 + 1)}, {RankKey, i + 1}}});
    auto& awards = core::Need<AwardsManager>();
    awards.SetOptions(ActiveOptions::Events);
    awards.ClaimAwards(medals);
    game.Tap("AwardsButton");
    game.Run(2);

    ui::RecycledListView* list = nullptr;
    for (engine::Object* root : game.Running().Scenes().Roots())
        for (auto* found : root->FindAllBelow<ui::RecycledListView>())
            if (found->IsActiveAndEnabled()) list = found;
    if (!list || list->Length() < 1000) return state.SkipWithError("There is no list of awards");

    constexpr float Step = 40; // a hard flick
    float way = Step;
    std::vector<double> frames;
    for (auto _ : state)
    {
        const double begin = AwardsThreadSeconds();
        list->SetPosition(list->Position() + way);
        game.Run(1.0 / 64);
        engine::PaintOrder order;
        order.Collect(game.Running().Scenes().Roots());
        benchmark::DoNotOptimize(order.Items().size());
        frames.push_back(AwardsThreadSeconds() - begin);
        state.SetIterationTime(frames.back());
        if (list->Position() <= 0) way = Step;
        if (list->Position() >= list->Length()) way = -Step;
    }
    std::ranges::sort(frames);
    state.counters["99 of 100 under (ms)"] = frames[frames.size() * 99 / 100] * 1000;
    state.counters["longest (ms)"] = frames.back() * 1000;
}
BENCHMARK(FramesOfAHundredAwards)->UseManualTime()->Iterations(3'000)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace bindings
