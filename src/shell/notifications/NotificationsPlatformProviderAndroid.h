#pragma once

#include "native_bridge/IConfigController.h"
#include "shell/notifications/INotificationsController.h"

#include <set>

namespace shell
{

/// Hands notifications to the phone. On those whose Android is older than the remote configuration wants,
/// nothing is scheduled or cancelled.
class NotificationsPlatformProviderAndroid
{
public:
    explicit NotificationsPlatformProviderAndroid(native_bridge::IConfigController& config);

    void ScheduleNotification(const PriorityNotificationData& notification);
    /// Also what is seen already.
    void CancelAllLocalNotifications();
    int GetClickedNotification() const;

private:
    bool IsActive() const;

    native_bridge::IConfigController& m_config;
    int m_androidApiLevel;
    std::set<std::string> m_channels;
};

} // namespace shell
