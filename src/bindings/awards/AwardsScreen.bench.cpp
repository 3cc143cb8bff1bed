#include "core/di/ProjectContext.h"
#include "modules/awards/AwardsManager.h"
#include "run/FrameTimes.h"
#include "services/Services.h"
#include "ui/controls/RecycledListView.h"

namespace bindings
{

namespace
{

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
    run::FrameTimes frames(game, state);
    for (auto _ : state)
    {
        frames.Measure([&] { list->SetPosition(list->Position() + way); });
        if (list->Position() <= 0) way = Step;
        if (list->Position() >= list->Length()) way = -Step;
    }
}
BENCHMARK(FramesOfAHundredAwards)->UseManualTime()->Iterations(3'000)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace bindings
