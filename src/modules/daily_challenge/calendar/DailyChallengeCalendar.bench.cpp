#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/calendar/DailyChallengeScrollController.h"
#include "run/FrameTimes.h"

namespace modules::daily_challenge
{

namespace
{

/// Two years of months, turned one after the other, from end to end and back.
void FramesOfTurnedMonths(benchmark::State& state)
{
    run::HeadlessGame game({.SkipsLessons = true, .Scene = "Menu"});
    game.SetClock(*engine::DateTime::From({2024, 6, 1}, engine::DateTimeKind::Local));
    game.Run(2);
    game.SetClock(*engine::DateTime::From({2026, 3, 1}, engine::DateTimeKind::Local));
    game.Run(1);
    auto& daily = *DailyChallengeContext::GetInstance<DailyChallengeController>();
    if (daily.Calendar.GetMonthsData().size() < 24) return state.SkipWithError("There aren't two years");
    daily.Data.SetTutorialShown(true);
    for (const auto& month : daily.Calendar.GetMonthsData())
        for (int day = 0; day < 20; ++day)
            daily.Data.UpdateProgressForDay(month.Month.AddDays(day), day % 5 == 4 ? 0.5f : 1);
    game.Tap("DailyChallengeTab");
    game.Run(2);

    auto& months = *daily.Windows.GetTop()->GetView()->FindBelow<DailyChallengeScrollController>();
    run::FrameTimes frames(game, state);
    bool goesBack = true;
    for (auto _ : state)
    {
        constexpr int FramesOfATurn = 16;
        frames.Measure(
            [&]
            {
                if (frames.Count() % FramesOfATurn != 0) return;
                if (months.Index() == 0 || months.Index() + 1 == months.GetCount())
                    goesBack = months.Index() != 0;
                if (goesBack)
                    months.MoveToPreviousSlide(DailyChallengeAnalytics::CalendarMoving::arrow_tap);
                else
                    months.MoveToNextSlide(DailyChallengeAnalytics::CalendarMoving::arrow_tap);
            });
    }
}
BENCHMARK(FramesOfTurnedMonths)->UseManualTime()->Iterations(3'000)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace modules::daily_challenge
