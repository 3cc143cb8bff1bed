#include "shell/HeadlessGame.h"
#include "shell/Script.h"

#include <doctest/doctest.h>

namespace shell
{

TEST_CASE("PhoneServices: start in the order in which they need each other")
{
    HeadlessGame game({.Scene = "Phone"});
    game.Run(1);
    std::vector<std::string> calls = game.Log();
    for (std::string& call : calls)
        call.resize(std::min(call.find_first_of("( "), call.size()));
    CHECK(calls == std::vector<std::string>{"VellUtils.GetInstallDate", "EnginePlugin.GetModuleVersion",
                       "Native", "WrapperAndroid.SetEngineMessageHandler", "ConsentPlugin.ConsentInit",
                       "LifecyclePlugin.LifecycleInit", "ConsentPlugin.SubscribeOnConsentChanges",
                       "ConsentPlugin.SubscribeOnDeleteUserData", "RateDialogPlugin.RateInit", //
                       "VConsent", "VLSessionStateChanged", "ConfigPlugin.ConfigInit", "AdsPlugin.AdsInit",
                       "ZendeskUtils.Initialize", "IdentificationPlugin.GetVuid",        //
                       "VConfigReceived", "VASdkInitialized", "AbTestPlugin.AbTestInit", //
                       "VABTestUpdated", "VellUtils.RequestNotificationPermission",      //
                       "VPermissionRequestResult"});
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
        CHECK_MESSAGE(PlayScript(name, script, {.Scene = "Phone"}), name);
    }
    CHECK_FALSE(PlayScript(
        "an endless question", "native VConsent\nwait 7\nexpect log ConfigInit", {.Scene = "Phone"}));
}

} // namespace shell
