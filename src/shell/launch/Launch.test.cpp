#include "core/di/ProjectContext.h"
#include "game/GameModeController.h"
#include "platform/files/MemoryFiles.h"
#include "profile/RoundSettings.h"
#include "run/TapPlayer.h"

#include <doctest/doctest.h>

#include <fstream>

namespace shell
{

namespace
{

constexpr std::string_view DispensableModules[] = {"abtest.engine.AbTestPlugin", "ads.engine.AdsPlugin",
    "analytics.engine.AnalyticsPlugin", "core.CoreEngineUtils", "core.OrientationListener",
    "crosspromo.engine.CrossPromoPlugin", "engine.Haptics", "engine.LocalNotifications",
    "identification.engine.IdentificationPlugin", "lifecycle.engine.LifecyclePlugin",
    "metrics.engine.MetricsPlugin", "modules.engine.EnginePlugin", "rate.engine.RateDialogPlugin",
    "stability.engine.StabilityPlugin", "wrappers.Crashlytics", "wrappers.VellUtils",
    "wrappers.ZendeskUtils"};

/// Of the running game's phone: every call fails from now on.
void BreakModule(std::string_view module)
{
    const auto found = platform::JavaBridge::FindClass(fmt::format("com.vellmont.{}", module));
    auto& methods = dynamic_cast<platform::PhoneClass&>(*found);
    platform::PhoneClass::Methods broken;
    for (const auto& [name, method] : methods.Offered())
        broken[name] = [](const platform::JavaArguments&) -> platform::JavaValue
        { throw platform::JavaException("broken"); };
    methods.Add(broken);
}

} // namespace

TEST_CASE("Launch: ends in the menu, whatever the phone leaves out")
{
    struct Case
    {
        std::string_view Name;
        std::vector<std::pair<std::string, std::optional<std::string>>> Messages;
    };
    const Case cases[] = {
        {"a friendly phone", {}},
        {"no configuration", {{"VConfigReceived", {}}}},
        {"a configuration that makes no sense", {{"VConfigReceived", "{\"config\":\"[1,2\"}"}}},
        {"no groups", {{"VABTestUpdated", {}}}},
        {"silent advertisements", {{"VASdkInitialized", {}}}},
        {"consent refused", {{"VConsent", R"({"consent":false})"}}},
        {"an answer about notifications that can't be read", {{"VPermissionRequestResult", "{"}}},
        {"notifications refused",
            {{"VPermissionRequestResult",
                R"({"permission":"android.permission.POST_NOTIFICATIONS","result":false})"}}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        run::HeadlessGame game({.SkipsLessons = true});
        for (const auto& [message, data] : c.Messages)
            game.Native(message, data);
        game.Run(10);
        CHECK(game.TopWindow() == "main_screen");
    }
}

TEST_CASE("Launch: waits for the player's own answers, however late they are")
{
    const std::pair<std::string, std::string> answers[] = {
        {"VConsent", R"({"consent":true})"},
        {"VPermissionRequestResult",
            R"({"permission":"android.permission.POST_NOTIFICATIONS","result":true})"},
    };
    for (const auto& [message, data] : answers)
    {
        CAPTURE(message);
        run::HeadlessGame game({.SkipsLessons = true});
        game.Native(message);
        game.Run(30);
        CHECK(game.TopWindow() == "");
        game.Native(message, data);
        game.Run(6);
        CHECK(game.TopWindow() == "main_screen");
    }
}

TEST_CASE("Launch: a module that fails at every call keeps nobody from playing")
{
    for (const std::string_view module : DispensableModules)
    {
        CAPTURE(module);
        run::HeadlessGame game({.SkipsLessons = true}, [module](auto&) { BreakModule(module); });
        game.Run(8);
        for (const std::string_view window : {"game_options_popup", "game_screen"})
        {
            game.Tap("NewGameButton");
            game.Run(1);
            CHECK(game.TopWindow() == window);
        }
        game.Press(engine::Key::Back);
        game.Run(1);
        CHECK(game.TopWindow() == "main_screen");
    }
}

TEST_CASE("Launch: a round can be played to its end, even if all these modules fail")
{
    run::HeadlessGame game({.ShowsAds = true, .SkipsLessons = true},
        [](auto&) { std::ranges::for_each(DispensableModules, BreakModule); });
    game.Run(8);
    game.Tap("NewGameButton");
    game.Run(1);
    game.Tap("NewGameButton");
    CHECK_NOTHROW(run::TapPlayer(game).PlayUntil("finish_round_popup"));
}

TEST_CASE("Launch: on a full disk a newcomer learns the game and plays a match to 5 points")
{
    run::HeadlessGame game;
    const auto disk = std::make_shared<platform::MemoryFiles>();
    disk->SetFault(
        [](platform::MemoryFiles::Change change, const auto&)
        {
            return change == platform::MemoryFiles::Change::Write
                       ? std::make_error_code(std::errc::no_space_on_device)
                       : std::error_code();
        });
    platform::SetFiles(disk);
    run::TapPlayer player(game);
    player.PlayUntil("win_screen");
    game.Run(1);
    game.Tap("MainMenuButton");
    game.Run(1);
    game.Tap("NewGameButton");
    game.Run(1);
    game.Tap("Points5");
    game.Tap("NewGameButton");
    game.Run(1);
    int winnersPoints = 0;
    const auto finished = core::Need<game::GameModeController>().MatchFinished.Subscribe(
        [&](int)
        {
            const auto& match = core::Need<profile::UserProfileManager>().RoundSettings;
            winnersPoints = std::max<int>(match.UserPoints, match.OpponentPoints);
        });
    player.PlayUntil("win_screen");
    CHECK(winnersPoints >= 5);
}

TEST_CASE("Launch: damaged files cost what they held, not the start")
{
    const run::TemporaryFolder folder;
    Options options;
    options.Data = folder.Path();
    options.SkipsLessons = true;
    {
        run::HeadlessGame game(options);
        game.Run(6);
    }
    int damaged = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder.Path()))
        if (file.is_regular_file())
        {
            std::ofstream(file.path(), std::ios::binary) << "no record";
            ++damaged;
        }
    REQUIRE(damaged > 3);

    run::HeadlessGame game(options);
    game.Run(6);
    CHECK(game.TopWindow() == "main_screen");
}

TEST_CASE("Launch: begins anew when the player's data were to be removed")
{
    const run::TemporaryFolder folder;
    Options options;
    options.Data = folder.Path();
    options.SkipsLessons = true;
    run::HeadlessGame game(options);
    game.Run(6);
    const auto frames = game.Running().GameTime().Frame();
    game.Native("VDeleteUserData", "{}");
    game.Run(1);
    CHECK(game.Running().GameTime().Frame() < frames);
    game.Run(6);
    CHECK(game.TopWindow() == "main_screen");
}

TEST_CASE("Launch: no banner lies over the lesson of a player who knows the game")
{
    run::HeadlessGame game({.ShowsAds = true});
    game.Run(4);
    game.Tap("ExperiencedButton");
    game.Run(1);
    game.Tap("ContinueButton");
    game.Run(4);
    const auto log = game.Log();
    const auto last = std::ranges::find_if(
        log | std::views::reverse, [](const std::string& line) { return line.find("Banner(") != line.npos; });
    REQUIRE(last != std::ranges::rend(log));
    CHECK(last->find("HideBanner") != last->npos);
}

TEST_CASE("Launch: who taps the table's arrow twice comes to the menu, and no further")
{
    shell::Options options;
    options.SkipsLessons = true;
    run::HeadlessGame game(options);
    game.Run(4);
    run::TapPlayer(game).PlayUntil("RollButton");
    const engine::Vector2 arrow{25, 28};
    game.Tap(arrow);
    game.Tap(arrow);
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
}

} // namespace shell
