#include "core/di/ProjectContext.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "run/HeadlessGame.h"

#include <doctest/doctest.h>

namespace modules::daily_challenge
{

TEST_CASE("Daily cups: each month has one among the awards, won with its last day")
{
    run::HeadlessGame game({.SkipsLessons = true, .Scene = "Menu"});
    game.SetClock(*engine::DateTime::From({2026, 3, 25, 12}));
    game.Run(3);
    auto& awards = core::Need<awards::AwardsManager>();
    auto& daily = *DailyChallengeContext::GetInstance<DailyChallengeController>();
    const auto cups = [&]
    {
        std::string text;
        for (const awards::AwardChallengeModel& cup : awards.GetChallengesAwards())
            text += fmt::format("{}: {}/{}{} ", awards.GetMonthParam(cup.AwardId), cup.CurrentValue,
                cup.RequiredValue, cup.State == awards::AwardState::Accepted ? " won" : "");
        return text;
    };
    CHECK(cups() == "12: 0/31 1: 0/31 2: 0/28 3: 0/31 "); // April is there, but hasn't begun

    for (int day = 1; day <= 27; ++day)
        daily.Data.UpdateProgressForDay(*engine::DateTime::From({2026, 2, day}), 1);
    daily.Data.UpdateProgressForDay(*engine::DateTime::From({2026, 2, 28}), 0.5f);
    CHECK(cups() == "12: 0/31 1: 0/31 2: 27/28 3: 0/31 ");
    CHECK(awards.GetTotalUnwatched() == 0);
    daily.Data.UpdateProgressForDay(*engine::DateTime::From({2026, 2, 28}), 1);
    CHECK(cups() == "12: 0/31 1: 0/31 2: 28/28 won 3: 0/31 ");
    CHECK(awards.GetTotalUnwatched() == 1);

    awards::AwardPicture picture;
    const auto load = [&](int month)
    {
        picture = nullptr;
        daily.Cups.LoadCupSprite(*engine::DateTime::From({2026, month, 9}),
            awards::AwardResourceType::Fullscreen,
            [&](const awards::AwardPicture& answer) { picture = answer; });
        game.Run(1);
    };
    load(3);
    CHECK(picture);
    CHECK_FALSE(game.HasLogged("dc_error"));
    load(5);
    CHECK_FALSE(picture);
    CHECK(game.HasLogged("dc_error"));
}

} // namespace modules::daily_challenge
