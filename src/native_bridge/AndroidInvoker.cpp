#include "native_bridge/AndroidInvoker.h"

#include "engine/Host.h"
#include "platform/JavaBridge.h"

#include <fmt/format.h>

#include <regex>
#include <stdexcept>

namespace native_bridge
{

namespace
{

using platform::IJavaClass, platform::JavaBridge, platform::JavaObject, platform::JavaValue;

constexpr std::string_view ModuleClasses[] = {
    "com.vellmont.lifecycle.engine.LifecyclePlugin",
    "com.vellmont.consent2.engine.ConsentPlugin",
    "com.vellmont.ads.engine.AdsPlugin",
    "com.vellmont.abtest.engine.AbTestPlugin",
    "com.vellmont.analytics.engine.AnalyticsPlugin",
    "com.vellmont.rate.engine.RateDialogPlugin",
    "",
    "com.vellmont.crosspromo.engine.CrossPromoPlugin",
    "com.vellmont.config.engine.ConfigPlugin",
    "com.vellmont.modules.engine.EnginePlugin",
    "com.vellmont.identification.engine.IdentificationPlugin",
    "com.vellmont.stability.engine.StabilityPlugin",
    "com.vellmont.wrappers.VellUtils",
    "com.vellmont.wrappers.ZendeskUtils",
    "com.vellmont.wrappers.WrapperAndroid",
    "com.vellmont.wrappers.Crashlytics",
    "com.vellmont.appupdate.engine.AppUpdatePlugin",
    "com.vellmont.metrics.engine.MetricsPlugin",
};

/// Found at their first use and kept.
struct FoundModules
{
    std::mutex Mutex;
    std::map<AndroidModule, std::shared_ptr<IJavaClass>> Classes;
};

std::shared_ptr<IJavaClass> FindModule(AndroidModule module)
{
    auto& found = engine::Host::Current().State<FoundModules>();
    {
        std::lock_guard lock(found.Mutex);
        const auto known = found.Classes.find(module);
        if (known != found.Classes.end()) return known->second;
    }
    auto type =
        JavaBridge::FindClass(AndroidInvoker::GetNativeClassName(module)); // may take locks of its own
    std::lock_guard lock(found.Mutex);
    return found.Classes.emplace(module, std::move(type)).first->second;
}

} // namespace

std::string_view AndroidInvoker::GetNativeClassName(AndroidModule module)
{
    const auto index = std::size_t(module);
    if (index >= std::size(ModuleClasses) || ModuleClasses[index].empty())
        throw std::out_of_range("androidModule");
    return ModuleClasses[index];
}

JavaValue AndroidInvoker::Call(
    AndroidModule module, std::string_view method, const platform::JavaArguments& arguments)
{
    return FindModule(module)->Call(method, arguments);
}

std::optional<JavaValue> AndroidInvoker::TryCall(
    AndroidModule module, std::string_view method, const platform::JavaArguments& arguments)
{
    try
    {
        return Call(module, method, arguments);
    }
    catch (const platform::JavaException&)
    {
        engine::LogCurrentException(fmt::format("{} failed", method));
        return {};
    }
}

bool AndroidInvoker::IsMethodAvailable(AndroidModule module, std::string_view method)
{
    const auto type = JavaBridge::FindClass("java.lang.Class")
                          ->Call("forName", {std::string(GetNativeClassName(module))})
                          .To<JavaObject>();
    const auto methods = type->Call("getMethods").To<std::vector<JavaValue>>();
    return std::ranges::any_of(methods, [&](const JavaValue& each)
        { return each.To<JavaObject>()->Call("getName").To<std::string>() == method; });
}

std::string AndroidInvoker::GetModuleVersion(AndroidModule module)
{
    const auto answer = CallStatic<std::string>(module, "GetModuleVersion");
    static const std::regex number(R"(\d{1,2}\.\d{1,2}(\.\d{1,3})?)");
    std::smatch match;
    return std::regex_search(answer, match, number) ? match.str() : answer;
}

} // namespace native_bridge
