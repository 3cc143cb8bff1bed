#include "core/di/ProjectContext.h"
#include "modules/awards/AwardsManager.h"
#include "run/DataFolder.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"

#include <doctest/doctest.h>

namespace modules::awards
{

namespace
{

/// A player whose awards were won in the last months, with both tabs.
struct AwardsScreenTest
{
    AwardsScreenTest()
    {
        Game.Run(3);
        Awards().SetOptions(ActiveOptions(3));
    }

    static AwardsManager& Awards() { return core::Need<AwardsManager>(); }
    static std::uint32_t Cup(std::uint32_t monthsAgo)
    {
        return services::AwardId(services::AwardGiver::DailyChallenge,
            services::MonthOf(engine::VirtualClock::DefaultStart) - monthsAgo);
    }
    static void ClaimCup(std::uint32_t monthsAgo, int days, int of)
    {
        Awards().ClaimAward({.AwardId = Cup(monthsAgo), .Type = AwardType::Challenge});
        Awards().SetChallengeAwardValues({Cup(monthsAgo), days, of});
    }
    static void ClaimMedals(std::uint32_t count)
    {
        for (std::uint32_t i = 0; i < count; ++i)
            Awards().ClaimAward({.AwardId = services::AwardId(services::AwardGiver::Tournaments,
                                     services::WeekOf(engine::VirtualClock::DefaultStart) - i / 4, i % 4),
                .Type = AwardType::Event});
    }
    void Open()
    {
        Game.Tap("AwardsButton");
        Game.Run(1);
        REQUIRE(Game.TopWindow() == "awards_screen");
    }

    services::Services Services;
    run::TemporaryFolder Folder;
    run::HeadlessGame Game{{.Data = Folder.Path(), .SkipsLessons = true, .Services = Services.Server.Url()}};
};

} // namespace

TEST_CASE("AwardsScreen: what is looked at counts as seen, by tap as by finger")
{
    AwardsScreenTest test;
    test.ClaimCup(0, 5, 31);
    test.ClaimCup(1, 28, 28);
    test.ClaimMedals(2);
    CHECK(test.Awards().GetTotalUnwatched() == 2); // a cup that came whole is no news
    test.Open();
    CHECK(test.Awards().GetUnwatchedCountByTab(AwardsTabType::Challenges) == 0);
    CHECK(test.Awards().GetUnwatchedCountByTab(AwardsTabType::Events) == 2);
    CHECK(test.Game.TextOf("ProgressText") == "5 of 31");

    test.Game.Drag({300, 400}, {60, 400});
    test.Game.Run(1);
    CHECK(test.Awards().GetTotalUnwatched() == 0);
    CHECK(test.Game.IsReady("Date"));
    CHECK_FALSE(test.Game.IsReady("ProgressText"));

    test.Game.Press(engine::Key::Back);
    test.Game.Run(1);
    CHECK(test.Game.TopWindow() == "main_screen");
    test.Open();
    CHECK(test.Game.IsReady("Date"));
    CHECK(test.Game.TakeErrors().empty());
}

TEST_CASE("AwardsScreen: without a connection it says so once, and asks again when told")
{
    AwardsScreenTest test;
    test.ClaimMedals(3);
    test.Awards().SetOptions(ActiveOptions::Events);
    test.Services.Server.SetFaults(
        [](const services::Request& request)
        {
            return request.Path.find("medal") == std::string::npos
                       ? services::Fault()
                       : services::Fault{services::Fault::Kind::Status, 404};
        });
    test.Open();
    test.Game.Run(3);
    CHECK(test.Game.IsReady("Offline"));
    CHECK(test.Game.TextOf("Title") == "Awards didn't load");
    test.Game.Run(6);
    CHECK(test.Game.TextOf("Title") == "Awards");
}

} // namespace modules::awards
