#include "native_bridge/VellAppController.h"

#include "engine/EnumNames.h"
#include "native_bridge/WrapperSaveHelper.h"
#include "platform/phone/Modules.h"
#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

namespace
{

struct AppControllerTest : platform::PhoneRun
{
    AppControllerTest()
    {
        Subscriptions.push_back(App.Initialized().Subscribe([this](auto&) { Heard += "ready "; }));
        Subscriptions.push_back(App.ConsentShown().Subscribe([this] { Heard += "asked "; }));
        Subscriptions.push_back(App.ConsentAccepted().Subscribe(
            [this](bool isAccepted) { Heard += isAccepted ? "accepted " : "refused "; }));
        Subscriptions.push_back(App.AppStateChanged().Subscribe(
            [this](VellAppState state) { (Heard += engine::NameOf(state)) += ' '; }));
        Subscriptions.push_back(App.SessionStateChanged().Subscribe(
            [this](VellSessionState state) { (Heard += engine::NameOf(state)) += ' '; }));
        Subscriptions.push_back(App.ContactSupport().Subscribe([this] { Heard += "support "; }));
    }

    std::string Receive(const std::string& message, const std::string& data = {})
    {
        Phone->Send(message, data);
        Host.Frames();
        return std::exchange(Heard, {});
    }

    VellAppController App;
    std::string Heard;
    std::vector<engine::Subscription> Subscriptions;
};

} // namespace

TEST_CASE("VellAppController: is ready when the player has answered, whatever the answer")
{
    AppControllerTest test;
    test.Phone->Replace("VConsent", R"({"consent":false})");
    test.Phone->Replace("VLSessionStateChanged", {});
    test.App.Initialize();
    CHECK(test.Heard == "asked ");
    CHECK(test.TakeCalls() ==
          std::vector<std::string>{"VellUtils.GetInstallDate() = 1772366400000",
              "EnginePlugin.GetModuleVersion() = 1.0.0",
              R"(WrapperAndroid.SetEngineMessageHandler({"logs":False}, JavaMessageHandler))",
              "ConsentPlugin.ConsentInit()", "LifecyclePlugin.LifecycleInit()",
              "ConsentPlugin.SubscribeOnConsentChanges()", "ConsentPlugin.SubscribeOnDeleteUserData()"});
    CHECK_FALSE(test.App.IsInitialized());
    test.Host.Frames();
    CHECK(std::exchange(test.Heard, {}) == "asked ready refused ");
    CHECK(test.Receive("VConsent", R"({"consent":true})") == "accepted ");
}

TEST_CASE("VellAppController: hears what the phone tells")
{
    const std::tuple<std::string, std::string, std::string_view> cases[] = {
        {"VLApplicationStateChanged", R"({"state":"background"})", "background "},
        {"VLApplicationStateChanged", R"({"state":"foreground"})", "foreground "},
        {"VLApplicationStateChanged", R"({"state":"Background"})", ""},
        {"VLApplicationStateChanged", "{}", ""},
        {"VLSessionStateChanged", R"({"state":"may_stop"})", "may_stop "},
        {"VLSessionStateChanged", R"({"state":"merged"})", "merged "},
        {"VContactSupport", "", "support "},
        {"WrapperApplicationStateChanged", "", ""},
    };
    AppControllerTest test;
    test.App.Initialize();
    test.Host.Frames();
    test.Heard.clear();
    for (const auto& [message, data, expected] : cases)
    {
        CAPTURE(message);
        CAPTURE(data);
        CHECK(test.Receive(message, data) == expected);
    }

    std::string focus;
    const auto changed = test.App.EngineFocusChanged().Subscribe([&](bool has) { focus += has ? '+' : '-'; });
    test.Host.Running.SetFocus(false);
    test.Host.Running.SetFocus(true);
    CHECK(focus == "-+");
}

TEST_CASE("VellAppController: the player's data are gone when everybody says so")
{
    AppControllerTest test;
    test.App.Initialize();
    test.Host.Frames();
    test.TakeCalls();
    test.Receive("VDeleteUserData");
    test.Host.Run(1);
    CHECK(test.TakeCalls() == std::vector<std::string>{"VDeleteUserData "}); // waits for somebody to do it

    std::vector<IVellAppController::DataRemoved> removals;
    const auto remove = [&](const IVellAppController::DataRemoved& removed) { removals.push_back(removed); };
    const auto first = test.App.RemoveUserData().Subscribe(remove),
               second = test.App.RemoveUserData().Subscribe(remove);
    test.Host.Frames();
    REQUIRE(removals.size() == 2);
    removals[0]();
    CHECK(test.TakeCalls().empty());
    removals[1]();
    removals[1]();
    CHECK(test.TakeCalls() == std::vector<std::string>{"ConsentPlugin.DeleteUserDataFinished()"});
}

TEST_CASE("VellAppController: asks for the install date once")
{
    platform::PhoneRun first;
    const engine::DateTime installed = first.Host.Time.UtcNow();
    for (const bool isFirst : {true, false})
    {
        CAPTURE(isFirst);
        VellAppController app;
        app.Initialize();
        CHECK(first.TakeCalls().front().starts_with("VellUtils.GetInstallDate()") == isFirst);
        CHECK(app.InstallDate() == installed);
        CHECK(app.InstallDate().Kind() == engine::DateTimeKind::Utc);
        first.Host.Time.Advance(100);
    }
}

TEST_CASE(
    "VellAppController: an install date that can't be true is asked for anew, a local one becomes universal")
{
    using engine::DateTime, engine::DateTimeKind;

    const DateTime now = engine::VirtualClock::DefaultStart;
    const auto hoursAgo = [&](int hours, DateTimeKind kind)
    { return DateTime(now.AddSeconds(-3600. * hours).Ticks(), kind); };
    struct Case
    {
        std::string_view Name;
        std::optional<DateTime> Stored;
        platform::JavaValue Answer;
        DateTime Expected;
    };
    const Case cases[] = {
        {"a stored one", hoursAgo(5, DateTimeKind::Utc), -1, hoursAgo(5, DateTimeKind::Utc)},
        {"a stored local one", hoursAgo(5, DateTimeKind::Local), -1, hoursAgo(5, DateTimeKind::Utc)},
        {"a stored one of long ago", DateTime(1, DateTimeKind::Utc), std::int64_t(1'772'000'000'000),
            DateTime(DateTime::UnixEpochTicks + 17'720'000'000'000'000, DateTimeKind::Utc)},
        {"a phone that doesn't know", {}, std::int64_t(-1), now},
        {"a phone that tells nonsense", {}, std::numeric_limits<std::int64_t>::max(), now},
        {"a phone that tells nothing", {}, {}, now},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        platform::PhoneRun run;
        run.Phone->AddMethods(
            "com.vellmont.wrappers.VellUtils", {{"GetInstallDate", platform::Always(c.Answer)}});
        if (c.Stored) WrapperSaveHelper(0).Save("install_date", *c.Stored);
        for (int start = 0; start < 2; ++start)
        {
            VellAppController app;
            app.Initialize();
            CHECK(app.InstallDate() == c.Expected);
            CHECK(app.InstallDate().Kind() == DateTimeKind::Utc);
        }
    }
}

TEST_CASE("VellAppController: privacy, on phones that can't be asked about it, too")
{
    constexpr const char* Consent = "com.vellmont.consent2.engine.ConsentPlugin";
    platform::PhoneRun run;
    const VellAppController app;
    std::int32_t region = 0;
    run.Phone->AddMethods(Consent, {{"GetApplies", [&](const platform::JavaArguments&) { return region; }},
                                       {"IsPrivacyPreferencesAvailable", platform::Always(false)}});
    const std::pair<std::int32_t, VellRegion> cases[] = {
        {2, VellRegion::US_CA}, {3, VellRegion::Brazil}, {4, VellRegion::Other}, {-1, VellRegion::Other}};
    for (const auto& [answer, expected] : cases)
    {
        region = answer;
        CAPTURE(answer);
        CHECK(app.GetRegion() == expected);
    }

    CHECK_FALSE(app.IsPrivacyPreferencesAvailable());
    const auto withoutMethods = std::make_shared<platform::PhoneClass>("Class",
        platform::PhoneClass::Methods{{"getMethods", platform::Always(std::vector<platform::JavaValue>())}});
    run.Phone->AddMethods("java.lang.Class", {{"forName", platform::Always(withoutMethods)}});
    CHECK(app.IsPrivacyPreferencesAvailable());
}

} // namespace native_bridge
