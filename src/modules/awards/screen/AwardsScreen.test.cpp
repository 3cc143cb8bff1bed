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

/// A player whose awards were won in the last months.
struct AwardsScreenTest
{
    AwardsScreenTest() { Game.Run(3); }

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
    static std::uint32_t Medal(std::uint32_t number)
    {
        return services::AwardId(services::AwardGiver::Tournaments,
            services::WeekOf(engine::VirtualClock::DefaultStart) - number / 4, number % 4);
    }
    static void ClaimMedals(std::uint32_t count)
    {
        for (std::uint32_t i = 0; i < count; ++i)
            Awards().ClaimAward({.AwardId = Medal(i), .Type = AwardType::Event});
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
    test.ClaimCup(3, 5, 31);
    test.ClaimCup(5, 31, 31);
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
    test.ClaimMedals(3);
    CHECK(test.Awards().GetTotalUnwatched() == 0); // the third came before the player's eyes

    test.Game.Press(engine::Key::Back);
    test.Game.Run(1);
    CHECK(test.Game.TopWindow() == "main_screen");
    test.Open();
    CHECK(test.Game.IsReady("Date"));
    CHECK(test.Game.TakeErrors().empty());
}

TEST_CASE("AwardsScreen: a medal that only a newer catalogue knows is shown before it counts as seen")
{
    AwardsScreenTest test;
    constexpr std::uint32_t Ahead = 7; // weeks
    test.Awards().SetOptions(ActiveOptions::Events);
    test.Awards().ClaimAward({.AwardId = services::AwardId(services::AwardGiver::Tournaments,
                                  services::WeekOf(engine::VirtualClock::DefaultStart) + Ahead),
        .Type = AwardType::Event});
    test.Open();
    CHECK(test.Game.IsReady("Empty"));
    test.Game.LeaveFor(Ahead * 7 * 86'400);
    test.Game.Run(1);
    REQUIRE(test.Game.TopWindow() == "awards_screen");
    CHECK(test.Game.IsReady("Date"));
    CHECK(test.Awards().GetTotalUnwatched() == 0);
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
    CHECK(test.Game.TextOf("Title") == "Awards didn’t load");
    test.Game.Run(6);
    CHECK(test.Game.TextOf("Title") == "Awards");
}

TEST_CASE("AwardsScreen: a picture is there once, and goes with the screen")
{
    AwardsScreenTest test;
    test.ClaimMedals(100);
    test.Awards().SetOptions(ActiveOptions::Events);
    std::mutex mutex;
    std::map<std::string, int> asked;
    test.Services.Server.SetFaults(
        [&](const services::Request& request)
        {
            std::lock_guard lock(mutex);
            if (request.Path.starts_with("/awards/first/")) ++asked[request.Path];
            return services::Fault();
        });
    test.Open();
    for (int i = 0; i < 20; ++i)
        test.Game.Drag({180, 500}, {180, 150});
    std::weak_ptr<const engine::Sprite> picture;
    test.Awards().ProvideSprite(test.Medal(0), AwardResourceType::Thumbnail,
        [&](const AwardPicture& provided) { picture = provided; });
    CHECK_FALSE(picture.expired());
    test.Game.Press(engine::Key::Back);
    test.Game.Run(1);
    CHECK(picture.expired());
    std::lock_guard lock(mutex);
    CHECK(asked.size() == 4); // one for each metal
    for (const auto& [path, times] : asked)
        CHECK(times == 1);
}

} // namespace modules::awards
