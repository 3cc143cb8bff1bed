/*
 * Drives the main menu in a running game by taps, keys, native messages and links, then checks
 * which window is on top and what the modules were asked. One object plays all the modules: it
 * writes each request into a string and counts who listens. A scene context binds it into the
 * persistent container. The menu looks its modules up while it is constructed, so a test adds the
 * context first and then opens the menu anew.
 */
#include "bindings/LiveModules.h"
#include "core/ScreenUtils.h"
#include "core/di/SceneContext.h"
#include "game/GameModeController.h"
#include "profile/RoundSettings.h"
#include "run/MenuRun.h"
#include "shell/launch/DeeplinkManager.h"
#include "shell/menu/MainMenuWindowView.h"
#include "shell/menu/MenuModules.h"

namespace shell
{

namespace
{

using modules::daily_challenge::ShowCalendarPlacement;

/// Note what the menu asks of them.
struct MenuTestModules final : IMenuAwards,
                               IMenuDailyChallenge,
                               IMenuLiveOps,
                               IMenuTournaments,
                               IMenuEventsCore,
                               IPopupProvider
{
    bool TryShowPopUp() override
    {
        Asked += "greeting? ";
        return Greets;
    }
    void Subscribe() override { ++Listening; }
    void Unsubscribe() override { --Listening; }
    bool TryOpenByDeeplink(const std::string& link) override
    {
        // The space ends the entry: the test of links counts spaces to learn how many modules were
        // asked.
        Asked += link + " ";
        return TakesLinks;
    }

    bool Ask(std::string_view what)
    {
        Asked += what;
        return Opens;
    }
    int GetTotalUnwatched() const override { return Unwatched; }
    engine::EventSource<>& UnwatchedCountChanged() override { return UnwatchedChanged; }
    void OpenAwardsScreen(ui::IWindowsManager&) override { Asked += "awards "; }
    bool OpenCalendar(ShowCalendarPlacement placement, bool) override
    {
        return Ask(placement == ShowCalendarPlacement::start_screen ? "calendar " : "other calendar ");
    }

    // The count changes before the event is raised, because the menu reads it again in its
    // handler.
    void SeeAwards()
    {
        Unwatched = 0;
        UnwatchedChanged.Raise();
    }

    // Not zero, so that the badge has a number to show from the start.
    int Unwatched = 3;
    engine::Event<MenuTestModules> UnwatchedChanged;
    std::string Asked;
    bool Opens = true;
    bool Greets = false;
    bool TakesLinks = true;
    // Goes up and down with the calls. The object is bound as three providers, so 3 means that all
    // of them listen, and 0 that each start was matched by an end.
    int Listening = 0;
};

struct MenuTestContext final : core::SceneContext
{
    explicit MenuTestContext(MenuTestModules& modules) : Modules(modules) {}
    void InitContainer() override
    {
        InternalContext().Bind<IMenuAwards>(Modules);
        InternalContext().Bind<IMenuDailyChallenge>(Modules);
        InternalContext().Bind<IMenuLiveOps>(Modules);
        InternalContext().Bind<IMenuTournaments>(Modules);
        InternalContext().Bind<IMenuEventsCore>(Modules);
        // Three bindings of one object: the menu sees three providers, and a record with three
        // greetings proves that it went on after each refusal.
        for (int provider = 0; provider < 3; ++provider)
            InternalContext().BindOneOf<IPopupProvider>(Modules);
    }

    MenuTestModules& Modules;
};

} // namespace

TEST_CASE("MainMenuWindow: a match in progress goes on, or is given up on purpose")
{
    run::MenuRun game({}, [] { bindings::LiveModules().clear(); });
    // A tap on a button that isn't shown throws. Without a match the view has only the button for
    // a new game.
    CHECK_THROWS(game.Tap("ContinueButton"));
    // The first tap is in the menu and the second in the options, which have a button of the same
    // name.
    game.TapAll({"NewGameButton", "NewGameButton"});
    REQUIRE(game.TopWindow() == "game_screen");
    game.Run(3);
    game.Press(engine::Key::Back);
    game.Run(1);
    REQUIRE(game.TopWindow() == "main_screen");

    SUBCASE("goes on")
    {
        game.Tap("ContinueButton");
        game.Press(engine::Key::Back); // too late: the game loads
        game.Run(1);
        CHECK(game.TopWindow() == "game_screen");
        CHECK(game.HasLogged("continue_game"));
    }
    SUBCASE("is kept after all")
    {
        game.TapAll({"NewGameButton", "CancelButton"});
        CHECK(game.TopWindow() == "main_screen");
        CHECK(game.Profile().HasRoundOrLevelProgress());
    }
    SUBCASE("is kept after a look at the options, as it was begun")
    {
        // Read before the options are opened: the choice of 11 there is for the next match, and
        // must not reach the round that is still kept.
        const int points = game.Profile().RoundSettings.TargetPoints;
        game.TapAll({"NewGameButton", "OkButton", "Points11", "CloseButton", "ContinueButton"});
        CHECK(game.TopWindow() == "game_screen");
        CHECK_FALSE(game.Get<game::GameModeController>().IsNewGame());
        CHECK(game.Profile().RoundSettings.TargetPoints == points);
    }
    SUBCASE("goes when the next one begins")
    {
        // The same choice as above, but here the new match begins, so the 11 arrives in the round
        // settings.
        game.TapAll({"NewGameButton", "OkButton", "Points11", "NewGameButton"});
        CHECK(game.TopWindow() == "game_screen");
        CHECK(game.Get<game::GameModeController>().IsNewGame());
        CHECK(game.Profile().RoundSettings.TargetPoints == 11);
    }
}

TEST_CASE("MainMenuWindow: leads to the modules that there are")
{
    // Declared before the game and so destroyed after it: the context keeps only a reference to
    // this object.
    MenuTestModules modules;
    run::MenuRun game({}, [] { bindings::LiveModules().clear(); });
    CHECK_THROWS(game.Tap("AwardsButton"));
    CHECK_THROWS(game.Tap("DailyChallengeTab"));
    game.Running().Scenes().Persistent().AddChild("Modules").Add<MenuTestContext>(modules);
    // The menu that was open took its module pointers before the context was there, and would go
    // on without them.
    game.OpenMenuAnew();
    CHECK(game.TextOf("AwardsBadge") == "3");
    modules.SeeAwards();
    // With nothing unwatched the badge has no text to read, though the awards button stays.
    CHECK_THROWS(game.TextOf("AwardsBadge"));
    // Drops the greetings that the new menu asked for, so that only the taps below are recorded.
    modules.Asked.clear();
    game.TapAll({"AwardsButton", "MainTab", "DailyChallengeTab"});
    // The entry is "calendar " and not "other calendar ", which also proves that the placement was
    // the start screen.
    CHECK(modules.Asked == "awards calendar ");
}

TEST_CASE("MainMenuWindow: a phone that is turned stays upright, and its buttons keep clear of the notch")
{
    engine::Device phone;
    phone.Size = {750, 1624};
    phone.TopInset = 88;
    run::MenuRun game({.Device = phone});
    const auto* view = game.Running().Scenes().FindComponent<MainMenuWindowView>();
    // Kept as a reference over the turn, so that the corner below is worked out from the placement
    // after it.
    const engine::Placement& button = view->SettingsButton().Place();
    const auto& screen = game.Running().State<engine::Screen>();
    game.Rotate();
    game.Run(0.5);
    CHECK(screen.Size() == phone.Size);
    const engine::Vector2 corner = button.ToWorld() * button.OwnRect().Max();
    // Y grows upwards: the button's highest corner may touch the top edge of the safe area, but
    // not pass it.
    CHECK(screen.ToPixels(corner).Y <= core::ScreenUtils::SafeArea().Top());
}

TEST_CASE("MainMenuWindow: comes back when a module opens nothing")
{
    MenuTestModules modules;
    run::MenuRun game({}, [] { bindings::LiveModules().clear(); });
    game.Running().Scenes().Persistent().AddChild("Modules").Add<MenuTestContext>(modules);
    game.OpenMenuAnew();
    // The refusal has to come first: it brings the menu back, and the second round needs its tab.
    // After the one that opens, the test module shows no window of its own, so the menu is simply
    // not on top.
    for (const bool opens : {false, true})
    {
        modules.Opens = opens;
        game.TapAll({"DailyChallengeTab"});
        CHECK((game.TopWindow() == "main_screen") == !opens);
    }
}

TEST_CASE("MainMenuWindow: one module greets the player, the others listen when nobody does")
{
    MenuTestModules modules;
    run::MenuRun game({}, [] { bindings::LiveModules().clear(); });
    game.Running().Scenes().Persistent().AddChild("Modules").Add<MenuTestContext>(modules);
    modules.Greets = true;
    game.OpenMenuAnew();
    // The first provider takes the greeting, so the other two aren't asked, and nobody is
    // subscribed afterwards.
    CHECK(modules.Asked == "greeting? ");
    CHECK(modules.Listening == 0);

    modules.Greets = false;
    modules.Asked.clear();
    game.OpenMenuAnew();
    CHECK(modules.Asked == "greeting? greeting? greeting? ");
    CHECK(modules.Listening == 3);
    // An advertisement silences the providers while it is there, and they listen again when it has
    // closed, without a new round of greetings.
    game.Native("VAInterstitialStateChanged", R"({"state":"shown"})");
    CHECK(modules.Listening == 0);
    game.Native("VAInterstitialStateChanged", R"({"state":"closed"})");
    CHECK(modules.Listening == 3);
    // Another window over the menu ends the subscriptions too.
    game.TapAll({"SettingsButton"});
    CHECK(modules.Listening == 0);
}

TEST_CASE("MainMenuWindow: links lead to the modules that they name")
{
    const auto link = [](std::string_view target) { return fmt::format("rurorovavaravizuda://{}", target); };
    struct Case
    {
        std::string_view Target;
        int Asked; ///< modules, when none takes it
    };
    // A universal link is refused by live ops and then by tournaments, which makes 2. Each other
    // known name belongs to one module, and an unknown or empty one to none.
    const Case cases[] = {{"universal?eventid=12", 2}, {"liveops", 1}, {"tournaments", 1}, {"preparation", 1},
        {"elsewhere", 0}, {"", 0}};
    MenuTestModules modules;
    modules.TakesLinks = false;
    run::MenuRun game({}, [] { bindings::LiveModules().clear(); });
    auto& links = game.Get<DeeplinkManager>();
    game.Running().Scenes().Persistent().AddChild("Modules").Add<MenuTestContext>(modules);
    // A new menu has a new link handler, whose counter starts at 0. Opening uses up attempt 1
    // without a link, so the tournament links in the loop aren't held back as too early.
    game.OpenMenuAnew(); // its first attempt
    for (const Case& c : cases)
    {
        CAPTURE(c.Target);
        modules.Asked.clear();
        links.SetDeepLink(link(c.Target));
        CHECK(std::ranges::count(modules.Asked, ' ') == c.Asked);
        CHECK(links.DeepLink() == link(c.Target)); // it waits
    }

    SUBCASE("not over another window, but when the menu comes again")
    {
        modules.TakesLinks = true;
        game.TapAll({"SettingsButton"});
        modules.Asked.clear();
        links.SetDeepLink(link("liveops"));
        // The settings are on top, so the handler doesn't even count an attempt, and the link
        // stays.
        CHECK(modules.Asked == "");
        game.OpenMenuAnew();
        // The link comes before the greetings, which wait for the end of the frame.
        CHECK(modules.Asked.starts_with(link("liveops")));
        CHECK(links.DeepLink() == "");
    }
    SUBCASE("a new player sees the menu before a tournament")
    {
        modules.TakesLinks = true;
        // Removes the last link of the loop, which still waits because nobody took it.
        links.SetDeepLink({});
        game.TapAll({"SettingsButton"});
        modules.Asked.clear();
        links.SetDeepLink(link("tournaments"));
        game.OpenMenuAnew();
        // This menu's first attempt falls into the player's first session, so the tournament is
        // passed over.
        CHECK(modules.Asked.find("tournaments") == std::string::npos);
        // Setting the same link again makes attempt 2, which is no longer too early.
        links.SetDeepLink(link("tournaments"));
        CHECK(modules.Asked.find("tournaments") != std::string::npos);
    }
}

} // namespace shell
