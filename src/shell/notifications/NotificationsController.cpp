#include "shell/notifications/NotificationsController.h"

#include "engine/Host.h"

namespace shell
{

namespace
{

/// What the phone would show them in.
std::int64_t MinuteOf(const PriorityNotificationData& notification)
{
    return notification.ShowTime.Ticks() / (60 * engine::DateTime::TicksPerSecond);
}

/// Of each minute only the most important ones.
std::vector<PriorityNotificationData> WithoutCollisions(
    const std::vector<PriorityNotificationData>& notifications)
{
    std::vector<PriorityNotificationData> left;
    for (const PriorityNotificationData& one : notifications)
    {
        const bool givesWay = std::ranges::any_of(notifications, [&](const PriorityNotificationData& other)
            { return other.Priority > one.Priority && MinuteOf(other) == MinuteOf(one); });
        if (!givesWay) left.push_back(one);
    }
    return left;
}

} // namespace

NotificationsController::NotificationsController(native_bridge::IConfigController& config,
    native_bridge::IVellAppController& app, native_bridge::IVellUtils& utils)
    : m_platformProvider(config), m_answered(utils.RequestForNotificationsResult().Subscribe(
                                      [this](bool isAllowed) { AllowScheduleNotifications(isAllowed); })),
      m_focusChanged(app.EngineFocusChanged().Subscribe([this](bool hasFocus) { AppStateChanged(hasFocus); }))
{
    engine::Host& host = engine::Host::Current();
    host.Guard([this] { m_platformProvider.CancelAllLocalNotifications(); });
    bool isAsked = false;
    host.Guard(
        [&]
        {
            utils.RequestPermissionForNotifications();
            isAsked = true;
        });
    if (!isAsked) AllowScheduleNotifications(false); // nobody will answer
}

void NotificationsController::AllowScheduleNotifications(bool isAllowed)
{
    m_isNotificationsAllowed = isAllowed;
    m_isPermissionResolved = true;
}

void NotificationsController::AddNotificationsProvider(INotificationsProvider& provider)
{
    if (std::ranges::find(m_notificationsProviders, &provider) == m_notificationsProviders.end())
        m_notificationsProviders.push_back(&provider);
}

void NotificationsController::AddNotification(PriorityNotificationData notification)
{
    m_readyForSchedule.push_back(std::move(notification));
}

void NotificationsController::AddNotifications(std::vector<PriorityNotificationData> notifications)
{
    std::ranges::move(notifications, std::back_inserter(m_readyForSchedule));
}

void NotificationsController::AppStateChanged(bool hasFocus)
{
    if (hasFocus) return m_platformProvider.CancelAllLocalNotifications();
    if (!m_isNotificationsAllowed) return;

    const engine::DateTime now = engine::Host::Current().WorldClock().Now();
    m_delivered = std::exchange(m_readyForSchedule, {});
    std::erase_if(m_delivered, [&](const PriorityNotificationData& one) { return one.ShowTime >= now; });
    m_platformProvider.CancelAllLocalNotifications();
    RequestNotifications();
    Schedule();
}

void NotificationsController::RequestNotifications()
{
    try
    {
        for (INotificationsProvider* provider : m_notificationsProviders)
            provider->RequestNotifications();
    }
    catch (...)
    {
        m_readyForSchedule.clear(); // the next round must not take them for seen
        throw;
    }
}

void NotificationsController::Schedule()
{
    std::ranges::stable_sort(m_readyForSchedule, std::greater(), &PriorityNotificationData::Priority);
    m_readyForSchedule = WithoutCollisions(m_readyForSchedule);
    std::ranges::stable_sort(m_readyForSchedule, {}, &PriorityNotificationData::ShowTime);
    for (const PriorityNotificationData& notification : m_readyForSchedule)
        m_platformProvider.ScheduleNotification(notification);
}

} // namespace shell
