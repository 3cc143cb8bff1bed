#include "game/HeadlessMatch.h"
#include "profile/TutorialSettings.h"

namespace game
{

TEST_CASE("UndoController: a move of two dice that hit on its way is taken back whole")
{
    const std::vector white{23, 12, 12, 12, 12, 7, 7, 7, 5, 5, 5, 5, 5, 3, 3};
    const std::vector black{17, 0, 0, 11, 11, 11, 11, 16, 16, 16, 18, 18, 18, 18, 18};
    for (const bool isDieByDie : {false, true})
    {
        CAPTURE(isDieByDie);
        profile::ProfileRun run;
        run.Profile.TutorialSettings.AppWasInstalledAfterNewOnboarding = isDieByDie;
        HeadlessMatch match(run, GameplayType::PvB);
        match.StartTurn(white, black, 6, 5);
        const profile::BoardData before = match.Game().Board().ToData();
        const auto& player = *match.Game().PlayersController.ActivePlayer();

        match.Move(23, 12);
        CHECK(match.Game().Board().Bar(OwnerTypes::Black).CheckersCount() == 1);
        CHECK(player.DroppedDices.Dices.empty());

        match.Table().Undo.Press();
        for (int seconds = 0; seconds < 5; ++seconds)
            match.Frame();
        CHECK(match.Game().Board().ToData() == before);
        CHECK(player.DroppedDices.Dices == std::vector{6, 5});
        CHECK_FALSE(match.Table().Undo.IsUsable());
        match.Move(23, 12); // and can be played again
        CHECK(match.Table().EndTurn.IsUsable());
    }
}

TEST_CASE("UndoController: a checker that is back on the bar can enter at once")
{
    for (const bool isDieByDie : {false, true})
    {
        CAPTURE(isDieByDie);
        profile::ProfileRun run;
        run.Profile.TutorialSettings.AppWasInstalledAfterNewOnboarding = isDieByDie;
        HeadlessMatch match(run, GameplayType::PvB);
        std::vector<int> white(15, 5);
        white[0] = BarOf(OwnerTypes::White);
        match.StartTurn(white, std::vector(15, 17), 2, 1);
        for (int entries = 0; entries < 2; ++entries)
        {
            match.Table().Board.Tap(22);
            match.Frame();
            CHECK(match.Game().Board().Station(22).CheckersCount() == 1);
            match.Table().Undo.Press();
            match.Frame();
            match.Frame();
        }
    }
}

} // namespace game
