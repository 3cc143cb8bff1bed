#include "native_bridge/AndroidInvoker.h"

#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

TEST_CASE("AndroidInvoker: finds modules and asks about them")
{
    platform::PhoneRun run;
    CHECK(AndroidInvoker::GetNativeClassName(AndroidModule::MetricsPlugin) ==
          "com.vellmont.metrics.engine.MetricsPlugin");
    CHECK_THROWS_AS(AndroidInvoker::CallStatic(AndroidModule::EngineUtils, "Any"), std::out_of_range);
    CHECK_THROWS_AS(AndroidInvoker::CallStatic(AndroidModule(18), "Any"), std::out_of_range);
    CHECK_THROWS_AS(
        AndroidInvoker::CallStatic(AndroidModule::AppUpdatePlugin, "Any"), platform::JavaException);

    CHECK(AndroidInvoker::IsMethodAvailable(AndroidModule::Consent, "GetApplies"));
    CHECK_FALSE(AndroidInvoker::IsMethodAvailable(AndroidModule::Consent, "getApplies"));
    CHECK_THROWS_AS(
        AndroidInvoker::IsMethodAvailable(AndroidModule::AppUpdatePlugin, "Any"), platform::JavaException);
}

TEST_CASE("AndroidInvoker: a module's version is the number in its answer")
{
    const std::pair<const char*, std::string_view> cases[] = {
        {"4.12.3", "4.12.3"},
        {"build 4.12.3-beta", "4.12.3"},
        {"1.2.3.4", "1.2.3"},
        {"123.45.6", "23.45.6"},
        {"10.20", "10.20"},
        {"dev", "dev"},
    };
    platform::PhoneRun run;
    const char* answer = nullptr;
    run.Phone->AddMethods("com.vellmont.appupdate.engine.AppUpdatePlugin",
        {{"GetModuleVersion", [&](const platform::JavaArguments&) { return answer; }}});
    for (const auto& [told, version] : cases)
    {
        CAPTURE(version);
        answer = told;
        CHECK(AndroidInvoker::GetModuleVersion(AndroidModule::AppUpdatePlugin) == version);
    }
}

} // namespace native_bridge
