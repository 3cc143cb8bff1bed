#include "bindings/LiveModules.h"
#include "bindings/awards/AwardsAdapters.h"
#include "bindings/events_core/EventsCoreWrapper.h"
#include "core/di/ProjectContext.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/screen/AwardsTabsViewerInnerTablet.h"
#include "platform/Application.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"
#include "ui/windows/WindowsManager.h"

#include <doctest/doctest.h>

namespace bindings
{

namespace
{

using namespace modules::awards;

/// A player with cups and medals, in the menu.
struct AwardsScreenRun : run::HeadlessGame
{
    explicit AwardsScreenRun(bool hasNetwork = true) : HeadlessGame({.SkipsLessons = true})
    {
        platform::Application::Current().SetNetwork(hasNetwork);
        LeaveOut(BindEventsCore);
        services::FindServices()->LiveOps.SetEvents({}); // they have awards of their own
        Run(0.1);
        services::FindServices()->Server.SetFaults(
            [this](const services::Request& request)
            {
                CatalogRequests += request.Path == "/awards/api/v1/awards";
                PictureRequests += request.Path.ends_with("thumbnail");
                const bool fails = (HasNoPictures && request.Path.ends_with("thumbnail")) ||
                                   (HasNoCups && request.Path.starts_with("/daily/"));
                return fails ? services::Fault{services::Fault::Kind::Status, 404} : services::Fault();
            });
    }

    AwardsManager& Awards() { return core::Need<AwardsManager>(); }
    static std::uint32_t Cup(std::uint32_t monthsAgo)
    {
        return services::AwardId(services::AwardGiver::DailyChallenge,
            services::MonthOf(engine::VirtualClock::DefaultStart) - monthsAgo);
    }
    static std::uint32_t Medal(std::uint32_t weeksAgo)
    {
        return services::AwardId(services::AwardGiver::Tournaments,
            services::WeekOf(engine::VirtualClock::DefaultStart) - weeksAgo);
    }
    void Win()
    {
        Awards().ClaimAward({Cup(0), AwardType::Challenge});
        Awards().SetChallengeAwardValues({Cup(0), 30, 31});
        Awards().SetChallengeAwardValues({Cup(0), 31, 31});
        Awards().ClaimAward({Medal(0), AwardType::Event});
        Awards().ClaimAward({Medal(1), AwardType::Event});
        Run(0.5);
    }

    std::atomic<int> CatalogRequests = 0, PictureRequests = 0;
    std::atomic<bool> HasNoPictures = false, HasNoCups = false;
};

} // namespace

TEST_CASE("AwardsScreen: what is new is counted until it was seen, and its pictures go with the screen")
{
    AwardsScreenRun game;
    game.Run(3);
    game.Win();
    CHECK(game.Awards().GetTotalUnwatched() == 3);
    game.Tap("AwardsButton");
    game.Run(1);
    CHECK(game.TopWindow() == "awards_screen");
    CHECK(game.Awards().GetTotalUnwatched() == 2);
    CHECK(game.PictureRequests == 4); // nobody has looked at the medals

    std::weak_ptr<const engine::Sprite> cup;
    game.Awards().ProvideSprite(
        game.Cup(0), AwardResourceType::Thumbnail, [&](const AwardPicture& picture) { cup = picture; });
    CHECK_FALSE(cup.expired());
    game.Drag({300, 300}, {60, 300});
    game.Run(1);
    CHECK(game.Awards().GetTotalUnwatched() == 0);
    CHECK(game.PictureRequests == 5); // both look alike

    game.Press(engine::Key::Back);
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    CHECK(cup.expired());
}

TEST_CASE("AwardsScreen: a cup leads to the calendar of its month")
{
    AwardsScreenRun game;
    game.Run(3);
    game.Win();
    std::pair<int, int> month;
    const auto asked = core::Need<AwardsAdapterChallenges>().CalendarShowRequest.Subscribe(
        [&](auto, int year, int monthOfYear) {
            month = {year, monthOfYear};
        });
    game.Tap("AwardsButton");
    game.Run(1);
    game.Tap(engine::Vector2{70, 230});
    CHECK(month == std::pair{2026, 3});
}

TEST_CASE("AwardsScreen: without a catalogue the player can try again, and nothing is asked twice")
{
    AwardsScreenRun game(false);
    game.Run(3);
    game.Win();
    game.Tap("AwardsButton");
    game.Run(1);
    CHECK(game.CatalogRequests == 0);
    CHECK(game.IsReady("RetryButton"));

    platform::Application::Current().SetNetwork(true);
    game.Tap("RetryButton");
    game.Run(2);
    CHECK(game.CatalogRequests == 1);
    CHECK_FALSE(game.IsReady("RetryButton"));
    CHECK(game.Awards().GetChallengesAwards().size() == 4);
    CHECK(game.TextOf("ProgressText") == "0 of 31"); // the days have come after the cups
    game.Press(engine::Key::Back);
    game.Run(5);
    CHECK(game.CatalogRequests == 1);
}

TEST_CASE("AwardsScreen: without cups, the tab that has none asks once and rests")
{
    AwardsScreenRun game;
    game.HasNoCups = true;
    game.Run(3);
    const int before = game.CatalogRequests;
    game.Tap("AwardsButton");
    game.Run(20);
    CHECK(game.IsReady("RetryButton"));
    CHECK(game.CatalogRequests == before + 1);
}

TEST_CASE("AwardsScreen: pictures that can't be had are told of once")
{
    AwardsScreenRun game;
    game.Run(3);
    game.Win();
    game.HasNoPictures = true;
    game.Tap("AwardsButton");
    game.Run(1.5);
    CHECK(game.IsReady("Toast"));
    CHECK(game.HasLogged("awards_toast_show"));
    game.Run(6);
    CHECK_FALSE(game.IsReady("Toast"));
    game.Press(engine::Key::Back);
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
}

TEST_CASE("AwardsScreen: in another window the awards lie on an island that ends where they do")
{
    AwardsScreenRun game;
    game.BeginIn("Gallery");
    game.Run(3);
    game.Win();
    game.Tap("ControlsButton");
    game.Run(0.6);
    game.Tap("AwardsRow");
    game.Run(1);
    auto* viewer = core::Need<ui::WindowsManager>().Owner().FindBelow<AwardsTabsViewerInnerTablet>();
    REQUIRE(viewer);
    const auto height = [&] { return viewer->Owner().FindChild("Island")->Place().Size().Y; };
    CHECK(height() == 494); // two rows of cups
    CHECK(game.Awards().GetTotalUnwatched() == 2);
    game.Tap("Tab1");
    game.Run(0.15);
    CHECK(height() < 494);
    CHECK(height() > 252);
    game.Run(0.5);
    CHECK(height() == 252); // of medals
    CHECK(game.Awards().GetTotalUnwatched() == 0);
}

} // namespace bindings
