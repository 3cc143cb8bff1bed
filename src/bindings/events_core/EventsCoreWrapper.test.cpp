#include "profile/RoundSettings.h"
#include "run/MenuRun.h"
#include "services/AwardIds.h"
#include "services/Services.h"

namespace bindings
{

TEST_CASE("EventsCoreWrapper: a level that was won as the program ended counts when it is played again")
{
    run::MenuRun game({}, [] { services::FindServices()->LiveOps.SetEvents({}); });
    game.Run(2.5);
    profile::UserProfileManager& profile = game.Profile();
    profile.SetEventsCoreSaveKey(services::WeekOf(engine::VirtualClock::DefaultStart), 156);
    profile.RoundSettings.SetDefaultPoints();
    profile.RoundSettings.TargetPoints = 1;
    profile.RoundSettings.UserPoints = 1;
    profile.SetDefaultSaveKey();

    game.Tap("HolidayBanner");
    game.Run(3);
    game.TapAll({"NextButton", "NextButton", "NextButton"});
    game.Run(2);
    REQUIRE(game.TextOf("Number") == "0/2");
    game.Tap("ActionButton");
    game.Run(4);
    CHECK(game.TopWindow() == "event_preparation");
    CHECK(game.TextOf("Number") == "1/2");
    game.Tap("ActionButton");
    game.Run(4);
    CHECK(game.TopWindow() == "game_screen");
}

} // namespace bindings
