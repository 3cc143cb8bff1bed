#include "native_bridge/VellUtils.h"

#include "engine/EnumNames.h"
#include "native_bridge/VellMetrics.h"
#include "platform/phone/Modules.h"
#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

namespace
{

using UtilsCalls = std::vector<std::string>;

} // namespace

TEST_CASE("VellUtils: the status bar keeps its style, and no call is wasted")
{
    platform::PhoneRun run;
    VellUtils utils;
    utils.SetStatusBar(StatusBarStyle::Default);
    utils.ShowStatusBar();
    CHECK(utils.IsStatusBarShowLastInvoke());
    CHECK(run.TakeCalls() == UtilsCalls{"EnginePlugin.ShowStatusBar()"});
    utils.HideStatusBar();
    CHECK_FALSE(utils.IsStatusBarShowLastInvoke());
    utils.SetStatusBar(StatusBarStyle::Light);
    utils.SetStatusBar(StatusBarStyle::Dark);
    utils.SetStatusBar(StatusBarStyle::Default);
    CHECK(utils.StatusBar() == StatusBarStyle::Dark);
    utils.ShowStatusBar();
    CHECK(run.TakeCalls() == UtilsCalls{"EnginePlugin.HideStatusBar()", "VellUtils.SetStatusBarStyle(true)",
                                 "VellUtils.SetStatusBarStyle(false)", "EnginePlugin.ShowStatusBar()",
                                 "VellUtils.SetStatusBarStyle(false)"});
}

TEST_CASE("VellUtils: hears about notifications and ratings")
{
    const std::tuple<std::string, std::string, std::string_view> cases[] = {
        {"VPermissionRequestResult",
            R"({"permission":"android.permission.POST_NOTIFICATIONS","result":false})", "refused"},
        {"VPermissionRequestResult", R"({"permission":"android.permission.CAMERA","result":true})", ""},
        {"VPermissionRequestResult", "no answer that can be read", "refused"},
        {"VPermissionRequestResult", "", "refused"},
        {"VRDialogStateChanged", R"({"state":"rated"})", "rated"},
        {"VRDialogStateChanged", R"({"state":"Rated"})", ""},
    };
    platform::PhoneRun run;
    VellUtils utils;
    std::string heard;
    const auto answered = utils.RequestForNotificationsResult().Subscribe(
        [&](bool isAllowed) { heard = isAllowed ? "allowed" : "refused"; });
    const auto rated = utils.RateDialogStateChanged().Subscribe(
        [&](RateDialogState state) { heard = engine::NameOf(state); });
    utils.Initialize();
    CHECK(utils.IsInitialized());
    for (const auto& [message, data, expected] : cases)
    {
        CAPTURE(data);
        run.Phone->Send(message, data);
        run.Host.Frames();
        CHECK(std::exchange(heard, {}) == expected);
    }
    utils.RequestPermissionForNotifications();
    CHECK(heard.empty());
    run.Host.Frames();
    CHECK(heard == "allowed");
}

TEST_CASE("VellUtils: what the device tells")
{
    platform::PhoneRun run({.Language = "zh-Hans-CN"});
    VellUtils utils;
    const auto languages = utils.GetDevicePreferredLanguages();
    REQUIRE(languages.size() == 1);
    CHECK(languages[0].ToText() == "zh_CN_Hans");
    CHECK(Language{"zh", "CN", ""}.ToText() == "zh_CN");
    CHECK(utils.GetAvailableDiskMemoryBytes() > 0);
    CHECK(utils.SecondsFromLastCrash() == -1);
    run.TakeCalls();
    utils.SetActiveScreenToModule("Main_Screen");
    CHECK(run.TakeCalls() == UtilsCalls{"AdsPlugin.SetAppScreen(main_screen)"});

    CHECK(VellStaticUtils::GetDeeplink().empty());
    run.Phone->AddMethods(
        "com.vellmont.wrappers.VellUtils", {{"GetDeeplink", platform::Always("app://universal")}});
    CHECK(VellStaticUtils::GetDeeplink() == "app://universal");
}

TEST_CASE("VellMetrics: counters as they are sent")
{
    platform::PhoneRun run;
    VellMetrics metrics;
    metrics.RegisterMetrics({});
    metrics.RegisterMetrics({Metric::Create("p_lev_start", 0, MetricType::Lifetime),
        Metric::Create("flag", true, MetricType::Session),
        Metric::Create("share", 2.5, MetricType::SessionNs),
        Metric::Create("name", "abc", MetricType::Session)});
    metrics.IncrementMetric("p_lev_finish", 1);
    metrics.IncrementMetric("hours", 0.25);
    CHECK(
        run.TakeCalls() ==
        UtilsCalls{"MetricsPlugin.RegisterMetrics([])",
            R"(MetricsPlugin.RegisterMetrics([{"key": "p_lev_start","value": 0,"ttl": "lifetime","type": "Int"},)"
            R"({"key": "flag","value": 1,"ttl": "session","type": "Int"},)"
            R"({"key": "share","value": 2.5,"ttl": "sessionNs","type": "Float"},)"
            R"({"key": "name","value": "abc","ttl": "session","type": "String"}]))",
            "MetricsPlugin.IncMetric(p_lev_finish, 1)", "MetricsPlugin.IncMetric(hours, 0.25)"});
}

} // namespace native_bridge
