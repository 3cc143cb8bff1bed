#include "table/tutorial/TutorialStepsController.h"

#include "run/HeadlessGame.h"
#include "table/hints/BackgroundController.h"
#include "table/hints/PopoverController.h"
#include "table/scene/GameInstaller.h"

#include <doctest/doctest.h>

namespace table
{

TEST_CASE("TutorialStepsController: a step can be skipped at any moment, and leaves nothing behind")
{
    const auto lesson = LoadTutorialSteps("new_players");
    for (const double moment : {0.1, 1., 2.5, 5.})
    {
        CAPTURE(moment);
        run::HeadlessGame game;
        game.Run(4);
        game.Tap("NeverPlayedButton");
        game.Tap("ContinueButton");
        game.Run(0.5);
        engine::Scenes& scenes = game.Running().Scenes();
        auto& steps = *scenes.FindComponent<TutorialStepsController>();
        const game::Board& board = scenes.FindComponent<GameInstaller>()->Game().Board();
        int order = 1;
        const engine::Subscription running =
            steps.RunStep.Subscribe([&order](const TutorialStepEventData& data) { order = data.StepOrder; });

        for (int i = 1; i <= int(lesson.size()); ++i)
        {
            REQUIRE(order == i);
            game.Run(moment);
            steps.SkipTutorialStep();
            steps.SkipTutorialStep();
            game.Run(0.4);
            CHECK(order == i);
            CHECK(board.ToData().WhiteCheckers == lesson[std::size_t(i - 1)].Board.WhiteCheckers);
            CHECK_FALSE(scenes.FindComponent<PopoverController>()->IsShown());
            CHECK_FALSE(scenes.FindComponent<BackgroundController>()->IsShown());
            game.Run(0.2);
        }
        CHECK(game.HasLogged("g_tutorial_finish"));
        CHECK(game.TopWindow() == "game_screen");
        CHECK(game.TakeErrors().empty());
    }
}

} // namespace table
