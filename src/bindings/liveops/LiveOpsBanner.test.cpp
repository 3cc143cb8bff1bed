#include "bindings/liveops/LiveOpsWrapper.h"
#include "core/di/ProjectContext.h"
#include "engine/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "modules/liveops/screens/LiveOpsMenuBanner.h"
#include "platform/Application.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"

#include <doctest/doctest.h>

namespace bindings
{

TEST_CASE("LiveOpsBanner: says why an event can't be played yet, and opens it as soon as it can")
{
    using services::Fault;
    struct Case
    {
        std::string_view Name;
        std::string Answer;
        Fault Pictures = {};
        std::int64_t Size = 0; ///< as the server tells it
        bool AreTexts = false; ///< in the place of pictures
    };
    const Case cases[] = {
        {"they still come", "loading_screen", {Fault::Kind::Delay, 8}},
        {"no network", "no_internet_popup", {Fault::Kind::Status, 500}},
        {"a full disk", "storage_full_popup", {}, std::int64_t(1) << 60},
        {"a package that is something else", "smth_wrong_popup", {}, 0, true},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        services::Services services;
        const engine::DateTime start = engine::VirtualClock::DefaultStart;
        auto event = services.LiveOps.MakeEvent(modules::liveops::LiveOpsEventType::map, 80'000, start);
        if (c.Size > 0) event.resource_pack->size = c.Size;
        if (c.AreTexts) event.resource_pack = event.localization;
        services.LiveOps.SetEvents({event});
        for (const char* mirror : {"first", "second"})
            services.Server.SetFault(fmt::format("/liveops/{}/packages/map_resources", mirror), c.Pictures);
        run::HeadlessGame game({.SkipsLessons = true, .Services = services.Server.Url(), .Scene = "Menu"});
        game.Run(4);
        platform::Application::Current().SetNetwork(c.Answer != "no_internet_popup");
        game.Tap("LiveEventBanner");
        game.Run(1);
        CHECK(game.TopWindow() == c.Answer);
        if (c.Answer == "loading_screen")
        {
            game.Run(8);
            CHECK(game.TopWindow() == "event_tutorial_popup"); // over the map
            continue;
        }
        if (c.Answer == "smth_wrong_popup")
        {
            game.Tap("SecondButton");
            CHECK(game.HasLogged("ShowUserTickets"));
        }
        else
            game.Press(engine::Key::Back);
        game.Run(1);
        CHECK(game.TopWindow() == "main_screen");
        game.Tap("SettingsButton");
        game.Run(1);
        CHECK(game.TopWindow() == "settings");
    }
}

TEST_CASE("LiveOpsBanner: who waits for an event needn't wait for the next try")
{
    services::Services services;
    services.LiveOps.Tell({"map", "80000"}, engine::VirtualClock::DefaultStart);
    const auto setFault = [&](services::Fault fault)
    {
        for (const char* mirror : {"first", "second"})
            services.Server.SetFault(fmt::format("/liveops/{}/packages/map_levels", mirror), fault);
    };
    using Kind = services::Fault::Kind;
    setFault({Kind::Status, 500});
    run::HeadlessGame game({.SkipsLessons = true, .Services = services.Server.Url(), .Scene = "Menu"});
    SUBCASE("after a few failures")
    {
        game.Run(260);
    }
    SUBCASE("when nothing more would come in this session")
    {
        game.Run(1200);
    }
    SUBCASE("when a mirror has fallen silent")
    {
        setFault({Kind::Delay, 1e6});
        game.Run(20);
    }
    setFault({});
    game.Tap("LiveEventBanner");
    game.Run(7);
    CHECK(game.TopWindow() == "event_tutorial_popup"); // over the map
}

TEST_CASE("LiveOpsBanner: a finger that comes down on it has the event's pictures unpacked")
{
    services::Services services;
    services.LiveOps.Tell({"map", "80000"}, engine::VirtualClock::DefaultStart);
    run::HeadlessGame game({.SkipsLessons = true, .Services = services.Server.Url(), .Scene = "Menu"});
    game.Run(4);
    // Those that nobody holds come anew each time.
    const auto isKept = [&]
    {
        const auto edition = []
        {
            const auto* event = core::Need<LiveOpsWrapper>().Controller().CurrentEvent();
            return event->Resources().Picture("map_summit").Page().Edition();
        };
        const auto before = edition();
        game.Run(0.1);
        return edition() == before;
    };
    auto& input = game.Running().State<engine::Input>();
    int count = 0;
    for (engine::Object* root : game.Running().Scenes().Roots())
        for (auto* banner : root->FindAllBelow<modules::liveops::LiveOpsMenuBanner>())
            for (engine::Button* button : banner->Buttons())
            {
                ++count;
                CHECK_FALSE(isKept());
                const engine::Vector2 place = button->Place().ToWorld() * button->Place().OwnRect().Centre();
                input.Press(0, game.Running().State<engine::Screen>().ToPixels(place));
                game.Run(0.1);
                CHECK(isKept());
                input.Release(0, {}); // elsewhere
                game.Run(3);
            }
    CHECK(count == 2);
    CHECK_FALSE(isKept());
}

} // namespace bindings
