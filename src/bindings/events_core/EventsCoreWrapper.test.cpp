#include "platform/Application.h"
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
    CHECK(game.HasLogged(R"("placement":"events_core_screen")"));
}

TEST_CASE("EventsCoreWrapper: a player without a network hears why the holiday doesn't open")
{
    run::MenuRun game({},
        []
        {
            services::FindServices()->LiveOps.SetEvents({});
            services::FindServices()->Server.SetFaults(
                [](const services::Request& request)
                {
                    const bool isPicture = request.Path.ends_with("_resources.bundle");
                    return isPicture ? services::Fault{services::Fault::Kind::Status, 500}
                                     : services::Fault();
                });
        });
    game.Run(2.5);
    platform::Application::Current().SetNetwork(false);
    game.Tap("HolidayBanner");
    game.Run(1);
    CHECK(game.TopWindow() == "no_internet_popup");
    game.Tap("FirstButton");
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    CHECK(game.TakeErrors() == std::vector<std::string>());
}

} // namespace bindings
