#include "bindings/tournaments/TournamentsWrapper.h"

#include "core/ScreenUtils.h"
#include "engine/Template.h"
#include "modules/awards/AwardsManager.h"
#include "modules/tournaments/screen/TournamentsLeaderboardsScreen.h"
#include "modules/tournaments/screen/TournamentsWidget.h"
#include "run/MenuRun.h"
#include "run/StoredGame.h"
#include "run/TapPlayer.h"
#include "services/Services.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

namespace
{

/// A tournament of 30 minutes has run for a minute.
struct TournamentGame : run::MenuRun
{
    explicit TournamentGame(int boards = 1, engine::Device device = engine::Device::Phone())
        : MenuRun({.Device = device},
              [boards]
              {
                  services::FindServices()->LiveOps.SetEvents({});
                  auto& service = services::FindServices()->Tournaments;
                  service.Tell({"length", "30"}, {});
                  service.Tell({"boards", std::to_string(boards)}, {});
              })
    {
        Run(120);
    }

    /// A match that is nearly won.
    void Win()
    {
        run::StoredGame{"-1:14 1:1", "18:5 19:5 20:5", game::OwnerTypes::White, 6, 5,
            profile::UserExperienceLevel::Experienced, 5}
            .Store();
        Run(1);
        Tap("ContinueButton");
        Run(2);
        run::TapPlayer(*this).PlayUntil("win_screen");
        Run(1);
    }
    using MenuRun::SetFingerDown, MenuRun::MoveFinger, MenuRun::LiftFinger;
    void GetPlace()
    {
        for (int i = 0; i < 2; ++i)
        {
            Win();
            TapAll({"MainMenuButton"});
            Run(1);
        }
        CHECK(TopWindow() == "tournaments_calibration_finished_pop_up");
        TapAll({"NextButton"});
    }
    void SkipTutorial()
    {
        CHECK(TopWindow() == "tournaments_tutorial_popup");
        TapAll({"NextButton", "NextButton", "NextButton"});
    }
    const modules::tournaments::TournamentEvent& Tournament() const
    {
        return *modules::tournaments::TournamentsController::Instance()->Events.Current();
    }
};

/// Shows the new window at once.
struct CountedJump final : ui::IWindowTransition
{
    ui::Action Transition(engine::Object&, engine::Object&, ui::Action onComplete) override
    {
        ++Count;
        onComplete();
        return {};
    }
    int Count = 0;
};

} // namespace

TEST_CASE("Tournaments: a player wins a medal while the leaderboards are open")
{
    TournamentGame game;
    game.GetPlace();
    game.Run(1300);
    for (int i = 0; i < 9; ++i)
    {
        game.Win();
        game.TapAll({"MainMenuButton"});
        game.Run(1);
    }
    game.TapAll({"ButtonPlate"});
    game.SkipTutorial();
    REQUIRE(game.TopWindow() == "tournaments_leaderboards");
    CHECK(game.Tournament().PlaceIn(0).Rank < 5);

    auto& windows = game.Get<ui::WindowsManager>();
    auto& list = *windows.GetTop()->GetView()->FindBelow<ui::RecycledListView>();
    list.SetPosition(list.Length());
    modules::tournaments::TournamentsController::Instance()->Backend.TrySendRequestToServer(
        modules::tournaments::RequestReason::click);
    game.Run(2);
    CHECK(list.Position() == list.Length()); // the player was looking there

    for (int second = 0; second < 1800 && !game.Tournament().IsFinished(); ++second)
        game.Run(1);
    CHECK_FALSE(windows.GetTop()->IsSubscribed());
    SUBCASE("and waits for the last places") {}
    SUBCASE("and is led away from them")
    {
        windows.Back();
    }
    game.Run(10);
    REQUIRE(game.TopWindow() == "tournaments_finish_award");
    CHECK(game.Get<modules::awards::AwardsManager>().GetEventsAwards().size() == 1);
    game.TapAll({"NextButton"});
    game.Run(70);
    CHECK(game.TopWindow() == "main_screen");
    CHECK(game.IsReady("ButtonPlate")); // the next one
    game.Get<localization::LocalizationControllerBase>().SetLanguage("de");
    CHECK(game.TextOf("Points") == "Punkte: 0");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("Tournaments: one ends while a finger turns the pages of its leaderboards")
{
    TournamentGame game(2);
    game.GetPlace();
    game.TapAll({"TournamentBanner"});
    game.SkipTutorial();
    game.Run(double(game.Tournament().SecondsLeft()) - 5);
    engine::Vector2 finger = game.Running().State<engine::Screen>().Size() * 0.5f;
    game.SetFingerDown(finger);
    for (int i = 0; i < 10; ++i)
    {
        game.Run(0.02);
        game.MoveFinger(finger -= engine::Vector2{20, 0});
    }
    for (int second = 0; second < 120 && !game.Tournament().IsFinished(); ++second)
        game.Run(1);
    game.LiftFinger(finger);
    game.Run(10);
    CHECK(game.TopWindow() == "tournaments_tournament_next_time_pop_up");
}

TEST_CASE("Tournaments: whatever the service does, the menu answers")
{
    TournamentGame game;
    services::StandIn& server = services::FindServices()->Server;
    SUBCASE("a late result is waited for")
    {
        game.GetPlace();
        game.TapAll({"ButtonPlate"});
        game.SkipTutorial();
        game.TapAll({"BackButton"});
        services::FindServices()->Tournaments.Tell({"late", "5"}, {});
        game.Run(double(game.Tournament().SecondsLeft()) + 10);
        server.SetFault("/tournaments/", {services::Fault::Kind::Delay, 2});
        game.Tap("ButtonPlate");
        game.Run(1);
        CHECK(game.TopWindow() == "loading_screen");
        game.Run(3);
        CHECK(game.TopWindow() == "tournaments_issue_waiting_results");
        game.Press(engine::Key::Back);
        game.Run(400);
        CHECK(game.TopWindow() == "tournaments_tournament_next_time_pop_up");
        game.TapAll({"NextButton"});
    }
    SUBCASE("a dead one is told once, and the screen closes")
    {
        game.GetPlace();
        game.TapAll({"ButtonPlate"});
        game.SkipTutorial();
        game.TapAll({"BackButton"});
        server.SetFault("/tournaments/", {services::Fault::Kind::Status, 502});
        game.TapAll({"ButtonPlate"});
        game.Run(1);
        CHECK(game.TopWindow() == "tournaments_no_internet_pop_up");
        game.Press(engine::Key::Back);
        game.Run(1);
    }
    SUBCASE("a forgotten tournament closes its screen")
    {
        game.TapAll({"ButtonPlate"});
        game.SkipTutorial();
        CHECK(game.TopWindow() == "tournaments_calibration");
        services::FindServices()->Tournaments.Tell({"forget"}, {});
        modules::tournaments::TournamentsController::Instance()->Backend.TrySendRequestToServer(
            modules::tournaments::RequestReason::click);
        game.Run(2);
    }
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    game.TapAll({"SettingsButton"});
    CHECK(game.TopWindow() == "settings");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("Tournaments: whoever hears of a new one may end it")
{
    TournamentGame game;
    auto& events = modules::tournaments::TournamentsController::Instance()->Events;
    events.FinishEvent();
    int ended = 0;
    const auto updated = events.TournamentUpdated.Subscribe(
        [&]
        {
            if (events.Current() && ended++ == 0) events.FinishEvent();
        });
    game.Run(2);
    CHECK(ended > 1);
    CHECK(events.Current()); // it has come again
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("Tournaments: one that ends during a match is told in the menu")
{
    TournamentGame game;
    game.GetPlace();
    game.Win();
    game.TapAll({"MainMenuButton", "ButtonPlate"});
    game.SkipTutorial();
    game.TapAll({"PlayButton"});
    game.Run(3);
    CHECK(game.TopWindow() == "game_screen");
    game.Run(double(game.Tournament().SecondsLeft()) + 30);
    CHECK(game.TopWindow() == "game_screen");
    CHECK(game.Tournament().IsFinished());
    game.Press(engine::Key::Back);
    game.Run(2);
    CHECK(game.TopWindow() == "tournaments_tournament_next_time_pop_up");
    game.TapAll({"NextButton"});
    CHECK(game.TopWindow() == "main_screen");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("Tournaments: links and the card after a match lead to them")
{
    engine::Device device = engine::Device::Phone();
    SUBCASE("on a phone") {}
    SUBCASE("on a tablet")
    {
        device = engine::Device::Tablet();
    }
    TournamentGame game(2, device);
    game.OpenLink("rurorovavaravizuda://tournaments");
    game.Run(1);
    game.SkipTutorial();
    CHECK(game.TopWindow() == "tournaments_calibration");
    game.TapAll({"BackButton"});

    const auto jump = std::make_shared<CountedJump>();
    modules::tournaments::TournamentsUiController::Instance()->OpenLeaderboardWithClientTransition(jump);
    game.Run(1);
    CHECK(game.TopWindow() == "tournaments_calibration");
    CHECK(jump->Count == 1);
    game.TapAll({"BackButton"});
    game.GetPlace();
    game.Win();
    CHECK(game.TextOf("Value") == std::to_string(game.Tournament().PlaceIn(0).Rank + 1));
    const auto wins = [&]
    {
        return std::ranges::count_if(game.Log(), [](const std::string& line)
            { return line.find(R"(g_screen, {"screen":"win_screen")") != line.npos; });
    };
    const auto winsBefore = wins();
    game.TapAll({"SeeAllButton"});
    CHECK(game.TopWindow() == "tournaments_leaderboards");
    CHECK_FALSE(game.IsReady("PlayButton"));
    if (core::ScreenUtils::IsTablet())
    {
        using modules::tournaments::TournamentsLeaderboardsModalScreenController;
        auto* sheet = dynamic_cast<TournamentsLeaderboardsModalScreenController*>(
            game.Get<ui::WindowsManager>().GetTop());
        REQUIRE(sheet);
        const auto& sparks = *sheet->GetView()->FindBelow<engine::ParticleSystem>();
        const float gravity = sparks.Gravity().Y;
        sheet->SetParticleGravityModifierMultiplier(2);
        sheet->SetParticleScale(2);
        CHECK(sparks.Gravity().Y == gravity / 2);
        CHECK(sparks.Place().Scale().X == 0.5f);
        game.Tap(engine::Vector2{30, 700}); // beside it
        game.Run(0.6);
    }
    else
        game.TapAll({"BackButton"});
    CHECK(game.TopWindow() == "win_screen");
    CHECK(wins() == winsBefore); // it has only come back
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("Tournaments: the card after a match can show the player's way, or that nobody answers")
{
    TournamentGame game;
    game.GetPlace();
    game.Win();
    game.TapAll({"SeeAllButton", "BackButton", "MainMenuButton"});
    game.Run(900); // the others play on
    game.Win();

    using namespace modules::tournaments;
    auto& card =
        *engine::MakeFromTemplate("tournaments/widget", *game.Get<ui::WindowsManager>().GetTop()->GetView())
             .Find<TournamentsWidgetController>();
    auto& seeAll = *card.Owner().FindChild("Drawing/SeeAllButton")->Find<engine::Button>();
    std::string heard;
    engine::Subscriptions events;
    events.Listen(card.OnTournamentDataLoaded,
        [&](TournamentsWidgetScrollState state) { (heard += engine::NameOf(state)) += ' '; });
    events.Listen(card.OnAnimatingStateChanged, [&](bool moves) { heard += moves ? "moves " : "rests "; });
    events.Listen(
        card.OnEndStateChanged, [&](bool hasMoved) { heard += hasMoved ? "arrived " : "offline "; });
    const auto show = [&]
    {
        card.Init();
        card.SetWidgetConfiguration(true, true, LeaderboardType::total_score);
        card.Subscribe();
        card.Show();
    };
    const int seen = game.Tournament().SeenPlaceIn(0).Rank;
    REQUIRE(seen != game.Tournament().PlaceIn(0).Rank);
    SUBCASE("the way")
    {
        show();
        game.Run(3);
        CHECK(heard == "Animation ");
        CHECK(game.Tournament().SeenPlaceIn(0).Rank == seen); // it waits for a word
        for (int i = 0; i < 2; ++i)                           // once is enough
        {
            card.TryPlayAnimation();
            game.Run(1);
            CHECK(seeAll.IsInteractable() == (i == 1));
            game.Run(4);
        }
        CHECK(heard == "Animation moves arrived rests ");
        CHECK(game.Tournament().SeenPlaceIn(0).Rank == game.Tournament().PlaceIn(0).Rank);
        CHECK(game.HasLogged(R"("screen":"tr_lb_anim","placement":"widget")"));
    }
    SUBCASE("no answer")
    {
        services::StandIn& server = services::FindServices()->Server;
        server.SetFault("/tournaments/", {services::Fault::Kind::Status, 502});
        TournamentsController::Instance()->Events.Current()->AddPendingScore(1);
        show();
        game.Run(4);
        CHECK(heard.empty());
        game.Run(2);
        CHECK(heard == "offline ");
        CHECK(game.HasLogged(R"("screen":"tr_no_connection","placement":"widget")"));
        server.SetFault("/tournaments/", {});
        card.Owner().FindChild("Drawing/NoConnection/RetryButton")->Find<engine::Button>()->Click();
        game.Run(2);
        CHECK(heard == "offline Animation ");
    }
    CHECK(game.TakeErrors().empty());
}

} // namespace bindings
