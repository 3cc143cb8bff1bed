#include "modules/daily_challenge/DailyChallengeNotifications.h"

#include "core/VTime.h"
#include "localization/TextOf.h"
#include "net/qpx/HashValue.h"

namespace modules::daily_challenge
{

namespace
{

/// By day the time stays; who left at night is told in the evening.
engine::DateTime GetNotificationTime(engine::DateTime time)
{
    constexpr int MinHour = 10, MaxHour = 22, PreferredHour = 18, PreferredMinutes = 58;
    const auto fields = time.Calendar();
    if (fields.Hour >= MinHour && fields.Hour < MaxHour) return time;
    return time.AddSeconds((PreferredHour - fields.Hour) * 3600 + (PreferredMinutes - fields.Minute) * 60);
}

} // namespace

std::vector<DailyReminder> GetNotifications()
{
    constexpr int NotificationsCount = 7;
    constexpr const char* Title = "dc_notification_title";
    std::vector<DailyReminder> notifications;
    for (int i = 0; i < NotificationsCount; ++i)
        notifications.push_back({net::HashValue::Hash(Title + std::to_string(i)), localization::TextOf(Title),
            localization::TextOf("dc_notification_body"),
            GetNotificationTime(core::VTime::Now().AddDays(i + 1))});
    return notifications;
}

} // namespace modules::daily_challenge
