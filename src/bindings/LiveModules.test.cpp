#include "bindings/LiveModules.h"

#include "bindings/ModuleWindows.h"
#include "core/di/ProjectContext.h"
#include "engine/Subscriptions.h"
#include "game/GameModeController.h"
#include "run/TapPlayer.h"
#include "shell/menu/MenuModules.h"
#include "ui/windows/LoadingScreen.h"

#include <doctest/doctest.h>

namespace bindings
{

namespace
{

/// A module, as the game knows it. It has one screen, and one level.
class ModuleOfTest final : public shell::IMenuAwards
{
public:
    ModuleOfTest(game::GameModeController& games, core::ILocalizationListener& localization)
        : Games(games), Windows(MakeModuleWindows("ModuleOfTest", {}, localization)),
          m_matchFinished(games.MatchFinished.Subscribe([this](int points) { Points = points; }))
    {
    }

    int GetTotalUnwatched() const override { return 1; }
    engine::EventSource<>& UnwatchedCountChanged() override { return m_unwatchedCountChanged; }
    void OpenAwardsScreen(ui::IWindowsManager& menu) override
    {
        menu.Open<ui::LoadingScreen>(); // the game's own windows know it, too
    }

    void Play();

    game::GameModeController& Games;
    ui::WindowsManager& Windows;
    std::optional<int> Points;

private:
    engine::Event<ModuleOfTest> m_unwatchedCountChanged;
    engine::Subscription m_matchFinished;
};

struct LevelOfModule final : game::DefaultGameData
{
    explicit LevelOfModule(ModuleOfTest& module) : DefaultGameData(146), Module(module) {}

    game::GameModeType Mode() const override { return game::GameModeType::LiveOps; }
    void SetSaveKey(profile::UserProfileManager& profile) const override { profile.SetLiveOpsSaveKey("146"); }
    std::string_view AnalyticsName() const override { return "live_ops"; }
    std::optional<std::string_view> AnalyticsPlacement() const override { return "liveops_screen"; }
    bool OpenWinWindow(const game::WinWindowSettings&) override { return OpenScreen(); }
    bool ReturnToModule(ui::IWindowsManager& menu) override
    {
        menu.CloseAll();
        return HasScreen && OpenScreen();
    }

    bool OpenScreen()
    {
        Module.Windows.Open<ui::LoadingScreen>();
        return true;
    }

    ModuleOfTest& Module;
    bool HasScreen = true;
};

void ModuleOfTest::Play()
{
    Windows.CloseAll();
    Games.StartGame(std::make_shared<LevelOfModule>(*this));
}

/// Only its records are in order.
struct LevelThatFails final : game::DefaultGameData
{
    game::GameModeType Mode() const override { return game::GameModeType::LiveOps; }
    void SetSaveKey(profile::UserProfileManager& profile) const override { profile.SetLiveOpsSaveKey("7"); }
    std::string_view AnalyticsName() const override { return Fail() ? "" : ""; }
    std::optional<std::string_view> AnalyticsPlacement() const override { return AnalyticsName(); }
    int RateUsPlacement() const override { return Fail(); }
    void StartLevel() override { Fail(); }
    void WinLevel() override { Fail(); }
    void LoseLevel() override { Fail(); }
    void UpdateLevelProgress() override { Fail(); }
    bool OpenWinWindow(const game::WinWindowSettings&) override { return Fail(); }
    bool ReturnToModule(ui::IWindowsManager&) override { return Fail(); }

    static bool Fail() { throw std::runtime_error("a module's fault"); }
};

struct ServiceThatIsMissing
{
};

struct ModuleWithoutService
{
    explicit ModuleWithoutService(ServiceThatIsMissing&) { FAIL("it has no service"); }
};

struct BannerOfTest final : shell::IMenuBanners
{
    void InitializeBanners(shell::IBannerSlots& slots) override { Slot = &slots.AddSlot({.Order = 25}); }
    void ShowBanners() override { Slot->Animation()->Show(false, {}); }
    void HideBanners() override {}
    void SubscribeBanners() override {}
    void UnsubscribeBanners() override {}

    shell::IBannerSlot* Slot = nullptr;
};

struct ModuleTestRun : run::HeadlessGame
{
    ModuleTestRun() : HeadlessGame({.SkipsLessons = true, .Scene = "Menu"})
    {
        LiveModules() = {
            {.Bind = [](core::ContextBase& project)
                { project.Bind<ModuleWithoutService(ServiceThatIsMissing&)>(); }},
            {.Bind = [](core::ContextBase&) { throw std::runtime_error("a module's fault"); }},
            {.Bind =
                    [](core::ContextBase& project)
                {
                    project.Bind<ModuleOfTest(game::GameModeController&, core::ILocalizationListener&)>()
                        .As<shell::IMenuAwards>();
                }},
        };
        Run(2);
    }

    ModuleOfTest& Module() const { return core::Need<ModuleOfTest>(); }
    LevelOfModule& Level() const { return dynamic_cast<LevelOfModule&>(Module().Games.GameData()); }
};

} // namespace

TEST_CASE("LiveModules: each is made when its services are there, and none stops the launch")
{
    ModuleTestRun game;
    const auto errors = game.TakeErrors();
    REQUIRE(errors.size() == 1);
    CHECK(errors[0].find("a module's fault") != errors[0].npos);

    game.Tap("AwardsButton");
    CHECK(game.TopWindow() == "loading_screen");
    game.Run(0.5);
    game.Press(engine::Key::Back);
    game.Run(0.5);
    CHECK(game.TopWindow() == "main_screen");
}

TEST_CASE("LiveModules: a row is all that a module needs to have a banner in the menu")
{
    run::HeadlessGame game({.SkipsLessons = true, .Scene = "Menu"});
    LiveModules() = {{.Bind = [](core::ContextBase& project)
                      { project.Bind<BannerOfTest()>().AsOneOf<shell::IMenuBanners>(); }}};
    game.Run(2);
    CHECK(core::Need<BannerOfTest>().Slot->IsFocused());
}

TEST_CASE("LiveModules: a level leads back to its module, also when that has nothing to show")
{
    ModuleTestRun game;
    game.TakeErrors();
    game.Module().Play();
    game.Run(3);
    REQUIRE(game.TopWindow() == "game_screen");
    CHECK(game.HasLogged("liveops_screen"));

    game.Press(engine::Key::Back);
    game.Run(1);
    CHECK(game.TopWindow() == "loading_screen");
    CHECK(game.Module().Windows.GetTop());

    game.Module().Play(); // goes on
    game.Run(1);
    CHECK(game.Level().LevelProgress == 0.05f);
    game.Level().HasScreen = false;
    game.Press(engine::Key::Back);
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    game.Tap("SettingsButton");
    game.Run(1);
    CHECK(game.TopWindow() == "settings");
}

TEST_CASE("LiveModules: a level ends in its module's window")
{
    ModuleTestRun game;
    game.TakeErrors();
    game.Module().Play();
    game.Run(1);
    run::TapPlayer(game).PlayUntil("loading_screen");
    CHECK(game.Module().Points.has_value());
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("LiveModules: one whose every listener and hook throws can't keep a match from its end")
{
    ModuleTestRun game;
    game.TakeErrors();
    auto& games = game.Module().Games;
    engine::Subscriptions listeners;
    const auto fail = [](auto&&...) { LevelThatFails::Fail(); };
    listeners.Listen(games.AnyLevelStarted,
        [isFirst = true]() mutable
        {
            // Above the game before that has begun.
            if (std::exchange(isFirst, false)) core::Need<ui::WindowsManager>().Open<ui::LoadingScreen>(true);
            LevelThatFails::Fail();
        });
    listeners.Listen(games.AnyLevelCompleted, fail);
    listeners.Listen(games.AnyLevelLose, fail);
    listeners.Listen(games.MatchFinished, fail);

    games.StartGame(std::make_shared<LevelThatFails>());
    game.Run(1);
    CHECK(game.TopWindow() == "loading_screen");
    game.Press(engine::Key::Back);
    game.Run(1);
    run::TapPlayer(game).PlayUntil("win_screen");
    const auto errors = game.TakeErrors();
    CHECK(errors.size() > 5);
    for (const std::string& error : errors)
        CHECK(error.find("a module's fault") != error.npos);
}

} // namespace bindings
