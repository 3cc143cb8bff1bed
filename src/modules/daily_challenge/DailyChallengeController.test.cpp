#include "modules/daily_challenge/DailyChallengeController.h"

#include "core/di/ProjectContext.h"
#include "run/HeadlessGame.h"

#include <doctest/doctest.h>

namespace modules::daily_challenge
{

TEST_CASE("Daily challenge: follows the device's day and country")
{
    run::HeadlessGame game({.Language = "en-GB", .SkipsLessons = true, .Scene = "Menu"});
    game.Run(2);
    game.SetClock(*engine::DateTime::From({2026, 3, 31, 23, 59, 58}));
    DailyChallengeController daily(core::Need<native_bridge::IVellAppController>(),
        core::Need<native_bridge::IVellAbController>(), core::Need<native_bridge::IVellUtils>());
    const auto& months = daily.Calendar.GetMonthsData();
    CHECK(months.back().DateKey == "3_2026");
    CHECK(months.back().Days.size() == 6 + 31); // a Sunday ends the week

    game.Run(4);
    CHECK(months.back().DateKey == "4_2026");
    CHECK(daily.Resources.ContentExists("4_2026"));
    game.SetClock(*engine::DateTime::From({2026, 3, 5}));
    game.Run(1);
    CHECK(months.back().DateKey == "3_2026");
}

} // namespace modules::daily_challenge
