#include "table/hints/ExplainingGameSituationsController.h"

#include "run/MenuRun.h"
#include "run/StoredGame.h"
#include "table/hints/TooltipController.h"
#include "table/scene/GameInstaller.h"

namespace table
{

TEST_CASE("ExplainingGameSituationsController: where it is switched off nothing is made, and the game goes "
          "on at once")
{
    run::HeadlessGame game({.SkipsLessons = true});
    game.Native("VConfigReceived", R"({"config":"{\"is_new_onboarding_enabled\":0}"})");
    game.Run(6);
    run::StoredGame{"24:1 12:5 7:4 5:5", "0:2 11:5 16:3 18:5", game::OwnerTypes::White, 3, 1}.Store();
    game.Run(1);
    game.Tap("ContinueButton");
    game.Run(4);
    REQUIRE(game.TopWindow() == "game_screen");
    engine::Scenes& scenes = game.Running().Scenes();
    CHECK_FALSE(scenes.FindComponent<TooltipController>());
    CHECK_FALSE(scenes.FindComponent<PopoverController>());
    CHECK_FALSE(scenes.FindComponent<BackgroundController>());

    GameInstaller& installer = *scenes.FindComponent<GameInstaller>();
    auto& situations = installer.NewOnboarding().ExplainingGameSituationsController;
    game::Board& board = installer.Game().Board();
    int count = 0;
    const auto goOn = [&count] { ++count; };
    situations.OnFirstDiceThrow(goOn);
    situations.OnDoMove(board.Station(0), goOn);
    situations.OnNoPossibleTurns(*installer.Game().PlayersController.ActivePlayer(), goOn);
    situations.OnEndTurn(goOn);
    situations.OnBeforeBotMove(goOn);
    situations.StationViewOnClicked(board.Station(0), goOn);
    CHECK(count == 6);
    CHECK_FALSE(situations.IsAnySituationRunning());
}

} // namespace table
