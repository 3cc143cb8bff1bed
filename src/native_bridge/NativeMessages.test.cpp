#include "native_bridge/AdsManager.h"
#include "native_bridge/VellAbController.h"
#include "native_bridge/VellAppController.h"
#include "native_bridge/VellConfig.h"
#include "native_bridge/VellUtils.h"
#include "native_bridge/VellZendesk.h"
#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

TEST_CASE("Native messages: whatever the modules send, the next sound message is taken")
{
    const std::string nested = std::string(100'000, '[') + std::string(100'000, ']');
    const std::string contents[] = {"", "{", "[]", "5", "null", "\"x\"", "\xFF\xFE",
        R"({"state":{"state":1}})",
        R"({"state":"Closed","permission":[],"consent":"maybe","banner_enabled":-1})",
        R"({"config":{"bot_version":3}})",
        R"({"config":"{\"zendesk_days_after_ticket\":2147483647,\"bot_version\":1e999}"})",
        R"({"config":"{\"zendesk_days_after_ticket\":-2147483648,\"bot_version\":[]}"})",
        "99999999999999999999", "-2147483648", nested, R"({"state":)" + nested + "}"};

    platform::PhoneRun run({.HasAds = true});
    VellAppController app;
    VellConfig config;
    VellAbController groups;
    VellUtils utils;
    AdsManager ads;
    VellZendesk desk(app, groups, config, utils);
    app.Initialize();
    config.Initialize();
    groups.Initialize();
    utils.Initialize();
    ads.Initialize();
    run.Host.Run(4);
    desk.Initialize();

    for (const char* message :
        {"VConsent", "VLApplicationStateChanged", "VLSessionStateChanged", "VContactSupport",
            "VTicketsCountUpdated", "VABTestUpdated", "VConfigReceived", "VRDialogStateChanged",
            "VPermissionRequestResult", "VASdkInitialized", "VAInterstitialStateChanged",
            "VARewardedStateChanged", "VCrossPromoCallbackChanged", "VAAdsStatusChanged", "NobodyKnowsThis"})
        for (const std::string& content : contents)
        {
            run.Phone->Send(message, content);
            run.Host.Frames(2);
            desk.RequestUnreadMessagesCount();
        }
    run.Host.TakeErrors();

    std::vector<int> heard;
    const auto note = [&heard](auto value) { heard.push_back(int(value)); };
    const engine::Subscription consent = app.ConsentAccepted().Subscribe(note),
                               session = app.SessionStateChanged().Subscribe(note),
                               permission = utils.RequestForNotificationsResult().Subscribe(note),
                               video = ads.RewardedStateChanged().Subscribe(note);
    run.Phone->Send("VConsent", R"({"consent":true})");
    run.Phone->Send("VLSessionStateChanged", R"({"state":"stopped"})");
    run.Phone->Send("VPermissionRequestResult",
        R"({"permission":"android.permission.POST_NOTIFICATIONS","result":true})");
    run.Phone->Send("VARewardedStateChanged", R"({"state":"closed"})");
    run.Phone->Send("VConfigReceived", R"({"config":"{\"bot_version\":8}"})");
    run.Phone->Send("VABTestUpdated", R"({"bot":"b"})");
    run.Phone->Send("VTicketsCountUpdated", "2");
    run.Host.Frames(2);
    CHECK(heard == std::vector{1, int(VellSessionState::stopped), 1, int(AdState::closed)});
    CHECK(config.GetConfigValue("bot_version", 0) == 8);
    CHECK(groups.GetGroup("bot") == "b");
    CHECK(desk.MessagesCount() == 2);
}

} // namespace native_bridge
