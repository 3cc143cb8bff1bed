#pragma once

#include "engine/DateTime.h"

#include <string>
#include <vector>

namespace shell
{

/// Of two that are due in the same minute only the higher one is shown.
enum class LocalNotificationsPriorities
{
    Others = 1,
    DailyChallenge = 2,
    TodayGoals = 3,
    Tournaments = 4,
    EventsCore = 5,
    Liveops = 6,
};

struct PriorityNotificationData
{
    std::uint32_t Id = 0;
    std::string Title;
    std::string Message;
    /// On the device's own clock.
    engine::DateTime ShowTime;
    LocalNotificationsPriorities Priority = LocalNotificationsPriorities::Others;
    std::string ChannelId;
    /// The player sees it in the phone's settings.
    std::string ChannelName;
};

/// Has something to tell a player who is away.
class INotificationsProvider
{
public:
    virtual ~INotificationsProvider() = default;

    /// The player leaves: hands its notifications to the controller, before it returns.
    virtual void RequestNotifications() = 0;
};

/// Schedules what all providers have to tell. While the player is here, nothing is scheduled.
class INotificationsController
{
public:
    virtual ~INotificationsController() = default;

    /// Those that the player has seen while away, the last time.
    virtual const std::vector<PriorityNotificationData>& DeliveredNotifications() const = 0;
    /// It is asked until it is removed. A second time changes nothing.
    virtual void AddNotificationsProvider(INotificationsProvider& provider) = 0;
    virtual void RemoveNotificationsProvider(INotificationsProvider& provider) = 0;
    virtual void AddNotification(PriorityNotificationData notification) = 0;
    virtual void AddNotifications(std::vector<PriorityNotificationData> notifications) = 0;
    /// The number of the one by which the player came, as the phone counts them, or -1.
    virtual int GetClickedNotification() const = 0;
};

} // namespace shell
