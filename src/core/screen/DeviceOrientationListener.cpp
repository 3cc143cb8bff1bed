#include "core/screen/DeviceOrientationListener.h"

#include "engine/Host.h"
#include "platform/BetweenFrames.h"
#include "platform/JavaBridge.h"

#include <fmt/format.h>

namespace core
{

namespace
{

struct OrientationCallback
{
    IDeviceOrientationListener::Callback Call;
};

void OnOrientationCallback(int orientation)
{
    constexpr int Portrait = 1;
    engine::LogInfo(
        fmt::format("Orientation changed to: {}", orientation == Portrait ? "Portrait" : "Landscape"));
    const auto& callback = engine::Host::Current().State<OrientationCallback>().Call;
    if (callback)
        callback(
            orientation == Portrait ? engine::Orientation::Portrait : engine::Orientation::LandscapeLeft);
}

} // namespace

void DeviceOrientationListenerAndroid::Subscribe(Callback callback)
{
    engine::Host::Current().State<OrientationCallback>().Call = std::move(callback);
    auto handler = std::make_shared<platform::JavaProxy>("com.vellmont.core.IOrientationChangedHandler",
        platform::BetweenFrames([](std::string_view, const platform::JavaArguments& arguments)
            { OnOrientationCallback(arguments.at(0).To<std::int32_t>()); }));
    platform::JavaBridge::FindClass("com.vellmont.core.OrientationListener")
        ->Call("SetHandler", {platform::JavaObject(std::move(handler))});
}

void DeviceOrientationListenerAndroid::Unsubscribe()
{
    engine::Host::Current().State<OrientationCallback>().Call = nullptr;
    platform::JavaBridge::FindClass("com.vellmont.core.OrientationListener")->Call("RemoveHandler");
}

} // namespace core
