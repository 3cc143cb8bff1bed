#include "platform/LocalNotifications.h"

#include "engine/Host.h"

#include <fmt/format.h>

namespace platform
{

namespace
{

constexpr std::int32_t DefaultImportance = 3;

JavaValue CallNotifications(std::string_view method, const JavaArguments& arguments = {})
{
    if (!JavaBridge::HasClass(LocalNotifications::ClassName)) return {};
    return JavaBridge::FindClass(LocalNotifications::ClassName)->Call(method, arguments);
}

} // namespace

void LocalNotifications::RegisterChannel(const std::string& id, const std::string& name)
{
    CallNotifications("RegisterChannel", {id, name, name, DefaultImportance});
}

void LocalNotifications::Schedule(const LocalNotification& notification)
{
    const engine::DateTime::Fields time = notification.Time.Calendar();
    CallNotifications("Schedule", {fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", time.Year, time.Month,
                                       time.Day, time.Hour, time.Minute, time.Second),
                                      notification.Channel, notification.Title, notification.Text,
                                      notification.SmallIcon, notification.LargeIcon});
}

void LocalNotifications::CancelAll()
{
    CallNotifications("CancelAll");
}

int LocalNotifications::GetOpened()
{
    constexpr std::int32_t None = -1;
    const JavaValue opened = CallNotifications("GetOpened");
    return opened == JavaValue() ? None : opened.To<std::int32_t>();
}

int AndroidApiLevel()
{
    constexpr std::string_view version = "android.os.Build$VERSION";
    if (!JavaBridge::HasClass(version)) return 0;

    std::int32_t level = 0;
    engine::Host::Current().Guard(
        [&] { level = JavaBridge::FindClass(version)->Get("SDK_INT").To<std::int32_t>(); });
    return level;
}

} // namespace platform
