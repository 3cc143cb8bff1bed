#include "engine/Screen.h"
#include "engine/Tween.h"
#include "platform/BetweenFrames.h"
#include "platform/phone/PhoneRun.h"

namespace platform
{

namespace
{

/// Asks the phone, and listens to it.
struct PhoneTest : PhoneRun
{
    using PhoneRun::PhoneRun;

    void Listen()
    {
        const auto note = [](std::string_view, const JavaArguments&) {};
        Call("com.vellmont.wrappers.WrapperAndroid", "SetEngineMessageHandler",
            {"{}", std::make_shared<JavaProxy>("IHandler", note)});
        TakeCalls();
    }
    static JavaValue Call(std::string_view type, std::string_view method, const JavaArguments& arguments = {})
    {
        return JavaBridge::FindClass(type)->Call(method, arguments);
    }
};

constexpr std::string_view TestLifecycle = "com.vellmont.lifecycle.engine.LifecyclePlugin";
constexpr std::string_view TestConsent = "com.vellmont.consent2.engine.ConsentPlugin";
constexpr std::string_view TestIds = "com.vellmont.identification.engine.IdentificationPlugin";
constexpr std::string_view TestAds = "com.vellmont.ads.engine.AdsPlugin";
constexpr std::string_view TestCore = "com.vellmont.core.CoreEngineUtils";
constexpr std::string_view TestUtils = "com.vellmont.wrappers.VellUtils";

using PhoneCalls = std::vector<std::string>;

} // namespace

TEST_CASE("ScriptedPhone: answers in the next frame, unless a script answers in its place")
{
    PhoneTest test;
    test.Listen();
    test.Call(TestConsent, "ConsentInit");
    CHECK(test.TakeCalls() == PhoneCalls{"ConsentPlugin.ConsentInit()"});
    test.Host.Frames();
    CHECK(test.TakeCalls() == PhoneCalls{R"(VConsent {"consent":true})"});

    test.Call(TestConsent, "ConsentInit");
    test.Phone->Replace("VConsent", "{}");
    test.Phone->Send("VConsent", "from outside");
    test.Host.Frames();
    CHECK(test.TakeCalls() ==
          PhoneCalls{"ConsentPlugin.ConsentInit()", "VConsent {}", "VConsent from outside"});

    test.Phone->Replace("VConsent", {});
    test.Call(TestConsent, "ConsentInit");
    test.Host.Frames(2);
    CHECK(test.TakeCalls() == PhoneCalls{"ConsentPlugin.ConsentInit()"});
    CHECK_THROWS_AS(test.Call(TestConsent, "consentInit"), JavaException);
}

TEST_CASE("ScriptedPhone: knows its player again, and counts the sessions")
{
    const auto files = std::make_shared<MemoryFiles>();
    std::string vaid, vuid;
    for (int session = 1; session <= 3; ++session)
    {
        PhoneTest test({}, files);
        test.Listen();
        CAPTURE(session);
        test.Call(TestLifecycle, "LifecycleInit");
        CHECK(test.Call(TestLifecycle, "GetCurrentSessionId").To<std::int32_t>() == session);
        if (session == 1)
        {
            vaid = test.Call(TestIds, "GetVellAppId").To<std::string>();
            vuid = test.Call(TestIds, "GetVuid").To<std::string>();
            CHECK(vaid.size() == 32);
            CHECK(vaid != vuid);
        }
        CHECK(test.Call(TestIds, "GetVellAppId").To<std::string>() == vaid);
        CHECK(test.Call(TestIds, "GetVuid").To<std::string>() == vuid);
    }

    const std::string_view damaged = R"({"UserId":3)";
    REQUIRE_FALSE(files->Write("/data/phone.json", Bytes(damaged.begin(), damaged.end())));
    PhoneTest test({}, files);
    CHECK(test.Call(TestLifecycle, "GetCurrentSessionId").To<std::int32_t>() == 0);
    CHECK(test.Call(TestIds, "GetVellAppId").To<std::string>().size() == 32);
}

TEST_CASE("ScriptedPhone: a session outlasts a short break")
{
    PhoneTest test;
    test.Listen();
    test.Call(TestLifecycle, "LifecycleInit");
    test.Host.Frames();
    test.TakeCalls();
    const auto leaveFor = [&](double seconds)
    {
        test.Host.Running.SetPaused(true);
        test.Host.Frames();
        test.Host.Time.Advance(seconds);
        test.Host.Running.SetPaused(false);
        test.Host.Frames();
        return test.TakeCalls();
    };
    CHECK(leaveFor(60) == PhoneCalls{R"(VLApplicationStateChanged {"state":"background"})",
                              R"(VLSessionStateChanged {"state":"may_stop"})",
                              R"(VLApplicationStateChanged {"state":"foreground"})",
                              R"(VLSessionStateChanged {"state":"merged"})"});
    CHECK(leaveFor(1000) == PhoneCalls{R"(VLApplicationStateChanged {"state":"background"})",
                                R"(VLSessionStateChanged {"state":"may_stop"})",
                                R"(VLApplicationStateChanged {"state":"foreground"})",
                                R"(VLSessionStateChanged {"state":"stopped"})",
                                R"(VLSessionStateChanged {"state":"started"})"});
    CHECK(test.Call(TestLifecycle, "GetCurrentSessionId").To<std::int32_t>() == 2);
}

TEST_CASE(
    "ScriptedPhone: advertisements end by themselves, and only those that the player asks for are there")
{
    for (const bool hasAds : {false, true})
    {
        CAPTURE(hasAds);
        PhoneTest test({.HasAds = hasAds});
        test.Listen();
        CHECK(test.Call(TestAds, "IsInterstitialReady", {"game_start"}).To<bool>() == hasAds);
        CHECK(test.Call(TestAds, "ShowInterstitial", {"game_start"}).To<bool>() == hasAds);
        CHECK(test.Call(TestAds, "GetBannerHeight", {150}).To<std::int32_t>() == (hasAds ? 100 : 0));
        CHECK(test.Call(TestAds, "IsRewardedCached", {"game_undo"}).To<bool>());
        test.Host.Run(2);
        test.TakeCalls();

        CHECK(test.Call(TestAds, "ShowRewarded", {"game_undo"}).To<bool>());
        test.Host.Run(4.9);
        CHECK(test.TakeCalls() == PhoneCalls{"AdsPlugin.ShowRewarded(game_undo) = true",
                                      R"(VARewardedStateChanged {"state":"shown"})"});
        test.Host.Run(0.2);
        CHECK(test.TakeCalls() == PhoneCalls{R"(VARewardedStateChanged {"state":"completed"})",
                                      R"(VARewardedStateChanged {"state":"closed"})"});
    }
}

TEST_CASE("ScriptedPhone: an advertisement that began and ended in one long frame leaves the focus")
{
    PhoneTest test({.HasAds = true});
    engine::Tween::Delay(1, [] { PhoneTest::Call(TestAds, "ShowInterstitial", {"game_start"}); })
        .RealTime()
        .TiedTo(test.Host.Make());
    test.Host.Time.Advance(10);
    test.Host.Frames(2);
    CHECK(test.Host.Running.HasFocus());
}

TEST_CASE("ScriptedPhone: tells what the chosen device is like")
{
    PhoneTest test({.Language = "zh-Hans-CN"});
    auto& screen = test.Host.Running.State<engine::Screen>();
    auto device = engine::Device::Tablet();
    device.TopInset = 40;
    screen.SetModel(device);
    CHECK(test.Call(TestCore, "GetStatusBarHeight").To<std::int32_t>() == 40);
    CHECK(test.Call(TestCore, "PointsToPixels", {16}).To<std::int32_t>() == 32);
    CHECK(test.Call(TestUtils, "GetPreferredLanguages").To<std::string>() ==
          R"({"Languages":[{"Code":"zh","Country":"CN","Script":"Hans"}]})");
    CHECK(test.Call("com.vellmont.stability.engine.StabilityPlugin", "GetAvailableDiskMemoryBytes")
              .To<std::int64_t>() > 0);

    std::vector<std::int32_t> turns;
    const auto handler = std::make_shared<JavaProxy>("IOrientationChangedHandler",
        [&](std::string_view, const JavaArguments& arguments)
        { turns.push_back(arguments.at(0).To<std::int32_t>()); });
    const std::string_view listener = "com.vellmont.core.OrientationListener";
    test.Call(listener, "SetHandler", {handler});
    screen.Turn(engine::Orientation::LandscapeLeft);
    screen.Turn(engine::Orientation::LandscapeRight);
    screen.Turn(engine::Orientation::Portrait);
    test.Call(listener, "RemoveHandler");
    screen.Turn(engine::Orientation::LandscapeLeft);
    CHECK(turns == std::vector<std::int32_t>{2, 1});
}

TEST_CASE("ScriptedPhone: the program can be sent to the background")
{
    PhoneTest test;
    bool isSent = false;
    const auto sent = Application::Current().SentToBackground.Subscribe([&] { isSent = true; });
    JavaBridge::CurrentActivity()->Call("moveTaskToBack", {true});
    CHECK(isSent);
}

TEST_CASE("ScriptedPhone: writes down what the game reports, a JSON object a line")
{
    PhoneTest test;
    const std::string_view analytics = "com.vellmont.analytics.engine.AnalyticsPlugin";
    test.Call(analytics, "AnalyticsSendEvent", {"solved", R"({"score":3})"});
    test.Call(analytics, "AnalyticsSendEvent", {"broken", "{\"a\":nan}\n\xFF"});
    test.Call(TestConsent, "SendEventWithConsentParams", {"app_settings_click"});
    test.Call("com.vellmont.metrics.engine.MetricsPlugin", "IncMetric", {"p_lev_start", "1"});
    Bytes content;
    REQUIRE_FALSE(test.Files->Read("/data/analytics.jsonl", content));
    CHECK(std::string(content.begin(), content.end()) ==
          R"({"event":"solved","parameters":{"score":3}}
{"event":"broken","parameters":"{\"a\":nan}\n�"}
{"event":"app_settings_click"}
{"metric":"p_lev_start","increment":1}
)");
}

} // namespace platform
