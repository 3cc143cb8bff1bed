#include "profile/TutorialSettings.h"
#include "run/MenuRun.h"

namespace shell
{

using profile::UserExperienceLevel;

TEST_CASE("WelcomeController: asks once, and then leads to the first game until it is over")
{
    run::MenuRun game;
    auto& tutorial = game.Profile().TutorialSettings;
    tutorial.Reset();
    game.OpenMenuAnew();
    REQUIRE(game.TopWindow() == "welcome_popup");
    game.Press(engine::Key::Back);
    game.TapAll({"ContinueButton"}); // not without an answer
    REQUIRE(game.TopWindow() == "welcome_popup");
    game.TapAll({"NeverPlayedButton", "ExperiencedButton", "ExperiencedButton", "TriedToPlayButton"});
    CHECK_FALSE(game.HasLogged("onboarding_expert"));
    game.TapAll({"ContinueButton"});
    CHECK(tutorial.UserExperienceLevel() == UserExperienceLevel::TriedToPlay);
    CHECK(game.TopWindow() == "game_screen");

    game.OpenMenuAnew();
    game.TapAll({"SettingsButton", "NewGameButton"}); // both are covered
    CHECK(game.TopWindow() == "main_screen");
    game.TapAll({"ContinueButton"});
    CHECK(game.TopWindow() == "game_screen");
}

TEST_CASE("WelcomeController: who has nothing to go on with may begin")
{
    run::MenuRun game;
    auto& tutorial = game.Profile().TutorialSettings;
    tutorial.WasNewOnboardingTutorialShown = false;
    game.OpenMenuAnew();
    game.TapAll({"SettingsButton"});
    CHECK(game.TopWindow() == "main_screen");
    game.TapAll({"NewGameButton"});
    CHECK(game.TopWindow() == "game_options_popup");
}

} // namespace shell
