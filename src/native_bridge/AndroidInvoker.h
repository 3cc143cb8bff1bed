#pragma once

#include "platform/JavaValue.h"

#include <optional>
#include <string>
#include <string_view>

namespace native_bridge
{

/// The native modules. Each is a Java class with static methods.
enum class AndroidModule
{
    Lifecycle,
    Consent,
    Ads,
    Ab,
    Analytics,
    Rate,
    EngineUtils, ///< has no class
    CrossPromo,
    Config,
    ModulesPlugin,
    Id,
    Stability,
    VellUtils,
    Zendesk,
    WrapperAndroid,
    Crashlytics,
    AppUpdatePlugin,
    MetricsPlugin,
};

/// Calls the native modules, on any thread. Errors of the Java side reach the caller.
class AndroidInvoker
{
public:
    static void CallStatic(
        AndroidModule module, std::string_view method, const platform::JavaArguments& arguments = {})
    {
        Call(module, method, arguments);
    }
    template <class T>
    static T CallStatic(
        AndroidModule module, std::string_view method, const platform::JavaArguments& arguments = {})
    {
        return Call(module, method, arguments).To<T>();
    }

    // For what the game doesn't depend on: an error is logged, and the caller goes on.

    /// False after an error.
    static bool TellStatic(
        AndroidModule module, std::string_view method, const platform::JavaArguments& arguments = {})
    {
        return TryCall(module, method, arguments).has_value();
    }
    template <class T>
    static T AskStatic(AndroidModule module, std::string_view method, T answerOnError,
        const platform::JavaArguments& arguments = {})
    {
        const auto answer = TryCall(module, method, arguments);
        const T* value = answer ? std::get_if<T>(&*answer) : nullptr;
        return value ? *value : answerOnError;
    }

    static bool IsMethodAvailable(AndroidModule module, std::string_view method);
    /// The number alone, where the module's answer has one.
    static std::string GetModuleVersion(AndroidModule module);
    static std::string_view GetNativeClassName(AndroidModule module);

private:
    static platform::JavaValue Call(
        AndroidModule module, std::string_view method, const platform::JavaArguments& arguments);
    /// None after an error.
    static std::optional<platform::JavaValue> TryCall(
        AndroidModule module, std::string_view method, const platform::JavaArguments& arguments);
};

} // namespace native_bridge
