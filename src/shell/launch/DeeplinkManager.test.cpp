#include "shell/launch/DeeplinkManager.h"

#include "bindings/LiveModules.h"
#include "platform/phone/Modules.h"
#include "run/MenuRun.h"

namespace shell
{

TEST_CASE("DeeplinkManager: takes a link where something can be opened for it")
{
    run::MenuRun game({.ShowsAds = true}, [] { bindings::LiveModules().clear(); });
    auto& links = game.Get<DeeplinkManager>();
    const auto comeBackWith = [&](std::string link)
    {
        const auto phone = platform::JavaBridge::FindClass("com.vellmont.wrappers.VellUtils");
        dynamic_cast<platform::PhoneClass&>(*phone).Add({{"GetDeeplink", platform::Always(std::move(link))}});
        game.LeaveFor(1);
    };
    CHECK(links.DeepLink().empty());
    comeBackWith("rurorovavaravizuda://universal?eventid=12");
    CHECK(links.IsUniversalDeepLink());
    CHECK_FALSE(links.IsLiveopsDeepLink());
    comeBackWith("https://universal");
    CHECK_FALSE(links.IsUniversalDeepLink());

    comeBackWith("rurorovavaravizuda://liveops");
    game.TapAll({"NewGameButton", "NewGameButton"});
    CHECK(links.IsLiveopsDeepLink());
    game.Run(1.5);
    CHECK(links.DeepLink().empty()); // an advertisement was closed
    REQUIRE(game.TopWindow() == "game_screen");
    comeBackWith("rurorovavaravizuda://tournaments");
    CHECK(links.DeepLink().empty());
}

} // namespace shell
