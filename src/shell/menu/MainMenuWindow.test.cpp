#include "core/di/SceneContext.h"
#include "game/GameModeController.h"
#include "run/MenuRun.h"
#include "shell/menu/MenuModules.h"

namespace shell
{

namespace
{

/// Note what the menu asks of them.
struct MenuTestModules final : IMenuAwards, IMenuDailyChallenge, IMenuLiveOps, IMenuEventsCore
{
    int GetTotalUnwatched() const override { return Unwatched; }
    engine::EventSource<>& UnwatchedCountChanged() override { return UnwatchedChanged; }
    void OpenAwardsScreen(ui::IWindowsManager&) override { Asked += "awards "; }
    bool WasPlayedFromCalendar() const override { return true; }
    void OpenCalendar(ShowCalendarPlacement placement, bool) override
    {
        Asked += placement == ShowCalendarPlacement::GameScreen ? "calendar " : "other calendar ";
    }
    bool HasCurrentEvent() const override { return true; }
    void OpenLiveOpsScreenFromLoseScreen() override { Asked += "lost event "; }
    void OpenLiveOpsScreenFromGame() override { Asked += "event "; }
    void OpenLiveOpsScreenFromWinScreen() override { Asked += "won event "; }
    void OpenEventScreen(std::string_view) override { Asked += "events core "; }

    void SeeAwards()
    {
        Unwatched = 0;
        UnwatchedChanged.Raise();
    }

    int Unwatched = 3;
    engine::Event<MenuTestModules> UnwatchedChanged;
    std::string Asked;
};

struct MenuTestContext final : core::SceneContext
{
    explicit MenuTestContext(MenuTestModules& modules) : Modules(modules) {}
    void InitContainer() override
    {
        InternalContext().Bind<IMenuAwards>(Modules);
        InternalContext().Bind<IMenuDailyChallenge>(Modules);
        InternalContext().Bind<IMenuLiveOps>(Modules);
        InternalContext().Bind<IMenuEventsCore>(Modules);
    }

    MenuTestModules& Modules;
};

} // namespace

TEST_CASE("MainMenuWindow: a match in progress goes on, or is given up on purpose")
{
    run::MenuRun game;
    CHECK_THROWS(game.Tap("ContinueButton"));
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
    SUBCASE("is given up")
    {
        game.TapAll({"NewGameButton", "OkButton"});
        CHECK(game.TopWindow() == "game_options_popup");
        CHECK_FALSE(game.Profile().HasRoundOrLevelProgress());
        game.TapAll({"CloseButton"});
        CHECK_THROWS(game.Tap("ContinueButton"));
    }
}

TEST_CASE("MainMenuWindow: after a module's game its own screen follows, once")
{
    struct Case
    {
        std::string_view Name;
        game::GameModeType Mode;
        std::shared_ptr<game::DefaultGameData> Data;
        float Progress;
        std::string_view Asked;
    };
    using namespace game;
    const auto daily = std::make_shared<DailyChallengeGameData>(-1, "2026-03-20");
    const auto liveOps = std::make_shared<LiveOpsGameData>(-1);
    const Case cases[] = {
        {"a regular game", GameModeType::Default, std::make_shared<DefaultGameData>(), 0.5f, ""},
        {"a challenge", GameModeType::DailyChallenge, daily, 0.5f, "calendar "},
        {"a solved challenge", GameModeType::DailyChallenge, daily, 1, ""},
        {"an event's level, lost", GameModeType::LiveOps, liveOps, 0, "lost event "},
        {"an event's level, left", GameModeType::LiveOps, liveOps, 0.5f, "event "},
        {"an event's level, won", GameModeType::LiveOps, liveOps, 1, "won event "},
        {"a level of the events core", GameModeType::EventsCore, std::make_shared<EventsCoreGameData>(1, -1),
            0, "events core "},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        MenuTestModules modules;
        run::MenuRun game;
        game.Running().Scenes().Persistent().AddChild("Modules").Add<MenuTestContext>(modules);
        game.Get<GameModeController>().StartGame(c.Mode, c.Data);
        game.Run(0.5);
        c.Data->LevelProgress = c.Progress;
        game.OpenMenuAnew();
        CHECK(modules.Asked == c.Asked);
    }
}

TEST_CASE("MainMenuWindow: leads to the modules that there are")
{
    MenuTestModules modules;
    run::MenuRun game;
    CHECK_THROWS(game.Tap("AwardsButton"));
    CHECK_THROWS(game.Tap("DailyChallengeTab"));
    game.Running().Scenes().Persistent().AddChild("Modules").Add<MenuTestContext>(modules);
    game.OpenMenuAnew();
    CHECK(game.TextOf("AwardsBadge") == "3");
    modules.SeeAwards();
    CHECK_THROWS(game.TextOf("AwardsBadge"));
    game.TapAll({"AwardsButton", "MainTab", "DailyChallengeTab"});
    CHECK(modules.Asked == "awards other calendar ");
}

} // namespace shell
