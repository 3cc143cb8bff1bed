#include "modules/daily_challenge/DailyChallengeController.h"

#include "modules/daily_challenge/DailyChallengeContext.h"
#include "run/HeadlessGame.h"

#include <doctest/doctest.h>

namespace modules::daily_challenge
{

TEST_CASE("Daily challenge: follows the device's day and country")
{
    run::HeadlessGame game({.Language = "en-GB", .SkipsLessons = true, .Scene = "Menu"});
    game.SetClock(*engine::DateTime::From({2026, 3, 31, 23, 59, 55}));
    game.Run(2);
    auto* daily = DailyChallengeContext::GetInstance<DailyChallengeController>();
    REQUIRE(daily);
    const auto& months = daily->Calendar.GetMonthsData();
    CHECK(months.back().DateKey == "3_2026");
    CHECK(months.back().Days.size() == 6 + 31); // a Sunday ends the week

    game.Run(4);
    CHECK(months.back().DateKey == "4_2026");
    CHECK(daily->Resources.ContentExists("4_2026"));
    game.SetClock(*engine::DateTime::From({2026, 3, 5}));
    game.Run(1);
    CHECK(months.back().DateKey == "3_2026");
}

} // namespace modules::daily_challenge
