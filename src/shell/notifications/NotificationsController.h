#pragma once

#include "native_bridge/IVellAppController.h"
#include "native_bridge/IVellUtils.h"
#include "shell/notifications/INotificationsController.h"
#include "shell/notifications/NotificationsPlatformProviderAndroid.h"

namespace shell
{

/// Asks the player whether they want notifications, and schedules them whenever the player leaves. The game
/// begins when they have answered.
class NotificationsController final : public INotificationsController
{
public:
    NotificationsController(native_bridge::IConfigController& config, native_bridge::IVellAppController& app,
        native_bridge::IVellUtils& utils);

    bool IsPermissionResolved() const { return m_isPermissionResolved; }

    const std::vector<PriorityNotificationData>& DeliveredNotifications() const override
    {
        return m_delivered;
    }
    void AddNotificationsProvider(INotificationsProvider& provider) override;
    void RemoveNotificationsProvider(INotificationsProvider& provider) override
    {
        std::erase(m_notificationsProviders, &provider);
    }
    void AddNotification(PriorityNotificationData notification) override;
    void AddNotifications(std::vector<PriorityNotificationData> notifications) override;
    int GetClickedNotification() const override { return m_platformProvider.GetClickedNotification(); }

private:
    void AllowScheduleNotifications(bool isAllowed);
    void AppStateChanged(bool hasFocus);
    void RequestNotifications();
    void Schedule();

    NotificationsPlatformProviderAndroid m_platformProvider;
    std::vector<INotificationsProvider*> m_notificationsProviders;
    /// While the player is here: what was scheduled when they left the last time.
    std::vector<PriorityNotificationData> m_readyForSchedule;
    std::vector<PriorityNotificationData> m_delivered;
    bool m_isNotificationsAllowed = false;
    bool m_isPermissionResolved = false;
    engine::Subscription m_answered;
    engine::Subscription m_focusChanged;
};

} // namespace shell
