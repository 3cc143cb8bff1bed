#include "run/HeadlessGame.h"
#include "run/Script.h"

#include <doctest/doctest.h>

namespace shell
{

TEST_CASE("PhoneServices: start in the order in which they need each other")
{
    const std::string_view frames[] = {
        "EnginePlayer.currentActivity Log.i VellUtils.GetInstallDate EnginePlugin.GetModuleVersion "
        "WrapperAndroid.SetEngineMessageHandler "
        "ConsentPlugin.ConsentInit LifecyclePlugin.LifecycleInit ConsentPlugin.SubscribeOnConsentChanges "
        "ConsentPlugin.SubscribeOnDeleteUserData RateDialogPlugin.RateInit ",
        "VConsent VLSessionStateChanged ConfigPlugin.ConfigInit AdsPlugin.AdsInit ZendeskUtils.Initialize "
        "IdentificationPlugin.GetVuid ",
        "VConfigReceived VASdkInitialized AbTestPlugin.AbTestInit ",
        "VABTestUpdated VellUtils.RequestNotificationPermission ",
        "VPermissionRequestResult ",
        "",
    };
    run::HeadlessGame game({.Scene = "Phone"});
    std::size_t known = 0;
    for (const std::string_view expected : frames)
    {
        std::string calls;
        for (const std::string& line : game.Log() | std::views::drop(known))
            calls += line.substr(0, line.find_first_of("( ")) + ' ';
        CHECK(calls == expected);
        known = game.Log().size();
        game.Run(1.0 / 64);
    }
}

TEST_CASE("PhoneServices: start on phones that refuse or say nothing")
{
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"no consent", R"(native VConsent {"consent":false})"},
        {"no configuration", "native VConfigReceived"},
        {"a damaged configuration", R"(native VConfigReceived {"config":"{"})"},
        {"no groups", "native VABTestUpdated"},
        {"no advertisements", "native VASdkInitialized"},
        {"no permission",
            R"(native VPermissionRequestResult {"permission":"android.permission.POST_NOTIFICATIONS", "result":false})"},
    };
    for (const auto& [name, refusal] : cases)
    {
        const std::string script = fmt::format("{}\nwait 7\nexpect log VPermissionRequestResult", refusal);
        CHECK_MESSAGE(run::PlayScript(name, script, {.Scene = "Phone"}), name);
    }
    CHECK_FALSE(run::PlayScript(
        "an endless question", "native VConsent\nwait 7\nexpect log ConfigInit", {.Scene = "Phone"}));
}

} // namespace shell
