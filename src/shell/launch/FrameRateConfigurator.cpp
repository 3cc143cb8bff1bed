#include "shell/launch/FrameRateConfigurator.h"

#include "engine/Host.h"
#include "platform/Application.h"
#include "platform/JavaBridge.h"

#include <fmt/format.h>

namespace shell
{

using platform::JavaBridge;
using platform::JavaObject;

namespace
{

constexpr int FramesPerSecond = 60;

void WriteToPhoneLog(std::string_view method, const std::string& text)
{
    constexpr const char* LogClass = "android.util.Log";
    engine::Host::Current().Guard(
        [&]
        {
            if (JavaBridge::HasClass(LogClass))
                JavaBridge::FindClass(LogClass)->Call(method, {"Engine", "[framerate] " + text});
        });
}

void SetScreenRate(platform::IJavaObject& activity)
{
    const auto window = activity.Call("getWindow").To<JavaObject>();
    const auto attributes = window->Call("getAttributes").To<JavaObject>();
    attributes->Set("preferredRefreshRate", float(FramesPerSecond));
    window->Call("setAttributes", {attributes});
    WriteToPhoneLog("i", fmt::format("Frame rate set to {}", FramesPerSecond));
}

template <class Call>
void TryWithPhone(Call&& call)
{
    try
    {
        call();
    }
    catch (const platform::JavaException& error)
    {
        WriteToPhoneLog("e", fmt::format("Failed to set frame rate: {}", error.what()));
    }
}

} // namespace

void FrameRateConfigurator::OnInitializeBeforeSceneLoad()
{
    platform::Application::Current().SetTargetFrameRate(FramesPerSecond);
    TryWithPhone(
        []
        {
            const JavaObject activity = JavaBridge::CurrentActivity();
            const auto setRate = [activity](std::string_view, const platform::JavaArguments&)
            {
                if (engine::Host::TryCurrent()) TryWithPhone([&] { SetScreenRate(*activity); });
            };
            activity->Call(
                "runOnUiThread", {std::make_shared<platform::JavaProxy>("java.lang.Runnable", setRate)});
        });
}

} // namespace shell
