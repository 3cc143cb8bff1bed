#include "shell/launch/GameProgressInterController.h"

#include "profile/ExtendedParams.h"
#include "profile/RoundSettings.h"
#include "run/MenuRun.h"
#include "run/TapPlayer.h"

namespace shell
{

TEST_CASE(
    "GameProgressInterController: the computer's throw waits for an advertisement, and the match goes on")
{
    constexpr std::string_view Shown = "AdsPlugin.ShowInterstitial(game_progress)";
    for (const bool hasFaces : {true, false})
    {
        CAPTURE(hasFaces);
        run::MenuRun game({.Seed = 3, .ShowsAds = true});
        auto& params = game.Get<profile::ExtendedParams>();
        params.SetGsAnimationsEnabled(hasFaces);
        params.SetGameInterDelay(60);
        game.TapAll({"NewGameButton", "Points11", "NewGameButton"});
        game.Run(2); // with an advertisement before the game
        run::TapPlayer player(game);
        const double start = game.Running().GameTime().Now();
        player.PlayUntil([&] { return game.HasLogged(Shown); });
        CHECK(game.Running().GameTime().Now() - start > 57);
        CHECK(game.HasLogged(hasFaces ? "ads_emotion" : "ads_animation"));
        const int seconds = game.Profile().RoundSettings.Time1S;
        auto* controller = game.Running().Scenes().FindComponent<GameProgressInterController>();
        int ends = 0;
        const auto closed = controller->OnInterClosed.Subscribe([&] { ++ends; });
        game.Run(0.9);
        CHECK(game.Profile().RoundSettings.Time1S == seconds); // nobody plays meanwhile
        CHECK(controller->IsActivated());
        CHECK(ends == 0);
        game.Press(engine::Key::Back);
        game.Run(2);
        CHECK(ends == 1);
        CHECK(game.TopWindow() == "game_screen");
        player.PlayUntil("finish_round_popup");
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("GameProgressInterController: a menu that opens while the screen calms down can be used")
{
    run::MenuRun game({.Seed = 3, .ShowsAds = true});
    auto& params = game.Get<profile::ExtendedParams>();
    params.SetGsAnimationsEnabled(false);
    params.SetGameInterDelay(60);
    game.TapAll({"NewGameButton", "Points11", "NewGameButton"});
    game.Run(2);
    run::TapPlayer player(game);
    player.PlayUntil([&] { return game.HasLogged("ads_animation"); });
    game.Press(engine::Key::Back);
    game.Run(0.1);
    CHECK(game.TopWindow() == "game_screen");
    game.OpenMenuAnew(); // as after a long sleep
    game.Run(1);
    game.TapAll({"SettingsButton"});
    CHECK(game.TopWindow() == "settings");
}

} // namespace shell
