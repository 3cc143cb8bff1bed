#include "table/tutorial/TutorialStepsController.h"

#include "run/MenuRun.h"
#include "run/TapPlayer.h"
#include "table/hints/BackgroundController.h"
#include "table/hints/PopoverController.h"
#include "table/scene/GameInstaller.h"

#include <doctest/doctest.h>

namespace table
{

namespace
{

/// A new player's first lessons, with the step that is running.
struct LessonRun : run::HeadlessGame
{
    LessonRun()
    {
        Run(4);
        Tap("NeverPlayedButton");
        Tap("ContinueButton");
        Run(0.5);
        m_running =
            Steps().RunStep.Subscribe([this](const TutorialStepEventData& data) { Order = data.StepOrder; });
    }

    TutorialStepsController& Steps() { return *Running().Scenes().FindComponent<TutorialStepsController>(); }
    profile::BoardData Board()
    {
        return Running().Scenes().FindComponent<GameInstaller>()->Game().Board().ToData();
    }

    int Order = 1;

private:
    engine::Subscription m_running;
};

} // namespace

TEST_CASE("TutorialStepsController: a step can be skipped at any moment, and leaves nothing behind")
{
    const auto lesson = LoadTutorialSteps("new_players");
    for (const double moment : {0.1, 1., 2.5, 5.})
    {
        CAPTURE(moment);
        LessonRun game;
        engine::Scenes& scenes = game.Running().Scenes();
        for (int i = 1; i <= int(lesson.size()); ++i)
        {
            const TutorialStepData& step = lesson[std::size_t(i - 1)];
            REQUIRE(game.Order == i);
            game.Run(moment);
            game.Steps().SkipTutorialStep();
            game.Steps().SkipTutorialStep();
            game.Run(step.EndDelay - 0.1);
            CHECK(game.Order == i);
            CHECK(game.Board().WhiteCheckers == step.Board.WhiteCheckers);
            CHECK_FALSE(scenes.FindComponent<PopoverController>()->IsShown());
            CHECK_FALSE(scenes.FindComponent<BackgroundController>()->IsShown());
            game.Run(0.2);
        }
        CHECK(game.HasLogged("g_tutorial_finish"));
        CHECK(game.TopWindow() == "game_screen");
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("TutorialStepsController: the message \"no moves\" goes with its step")
{
    run::MenuRun game;
    game.TapAll({"SettingsButton", "HowToPlayButton"});
    auto& steps = *game.Running().Scenes().FindComponent<TutorialStepsController>();
    steps.SetNextStep(5);
    steps.SkipTutorialStep();
    run::TapPlayer(game).PlayUntil("NoPossibleTurns");
    steps.SkipTutorialStep();
    CHECK_FALSE(game.IsReady("NoPossibleTurns"));
    game.Run(2);
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("TutorialStepsController: a lesson is wound back and forward, by moves and by steps")
{
    LessonRun game;
    run::TapPlayer player(game);
    CHECK_FALSE(game.Steps().UndoLastMove()); // nobody has moved yet
    player.PlayUntil([&] { return game.Order == 3; });
    const profile::BoardData before = game.Board();
    const auto hasMoved = [&] { return game.Board() != before; };
    for (const auto& moment : {"EndTurnButton", "PopoverText"})
    {
        CAPTURE(moment);
        player.PlayUntil(hasMoved);
        player.PlayUntil(moment);
        while (const auto move = game.Steps().UndoLastMove())
        {
            CHECK(move->To == 4);
            game.Run(1);
        }
        CHECK_FALSE(hasMoved());
    }
    player.PlayUntil("EndTurnButton"); // what was taken back can be played again

    game.Steps().SetNextStep(1);
    player.PlayUntil([&] { return game.Order == 2; });
    game.Steps().SetNextStep(6);
    game.Steps().SkipTutorialStep();
    game.Run(1);
    CHECK(game.Order == 7);
    player.PlayUntil("RollButton");
    CHECK(game.TakeErrors().empty());
}

} // namespace table
