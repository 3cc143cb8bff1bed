#include "shell/notifications/NotificationsPlatformProviderAndroid.h"

#include "platform/LocalNotifications.h"

namespace shell
{

using platform::LocalNotifications;

NotificationsPlatformProviderAndroid::NotificationsPlatformProviderAndroid(
    native_bridge::IConfigController& config)
    : m_config(config), m_androidApiLevel(platform::AndroidApiLevel())
{
}

bool NotificationsPlatformProviderAndroid::IsActive() const
{
    constexpr int LowestApiLevel = 23;
    return m_androidApiLevel >=
           (m_config.IsConfigLoaded()
                   ? m_config.GetConfigValue("local_notifications_android_api_level", LowestApiLevel)
                   : LowestApiLevel);
}

void NotificationsPlatformProviderAndroid::ScheduleNotification(const PriorityNotificationData& notification)
{
    if (!IsActive()) return;

    if (m_channels.insert(notification.ChannelId).second)
        LocalNotifications::RegisterChannel(notification.ChannelId, notification.ChannelName);
    LocalNotifications::Schedule({notification.ChannelId, notification.Title, notification.Message,
        notification.ShowTime, "icon_small", "icon_large"});
}

void NotificationsPlatformProviderAndroid::CancelAllLocalNotifications()
{
    if (IsActive()) LocalNotifications::CancelAll();
}

int NotificationsPlatformProviderAndroid::GetClickedNotification() const
{
    return IsActive() ? LocalNotifications::GetOpened() : -1;
}

} // namespace shell
