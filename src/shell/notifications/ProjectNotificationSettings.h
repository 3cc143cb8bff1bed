#pragma once

#include "persistence/records/Json.h"

#include <string>
#include <vector>

namespace shell
{

/// A reminder: one of its pool's texts, so many hours after the player has left.
struct ScriptableNotification
{
    std::string PoolId;
    int DelayInHours = 3;
    /// At another hour when it would come at night; else it doesn't come at all.
    bool ShouldReschedule = true;

    using Fields = std::tuple<persistence::Member<&ScriptableNotification::PoolId>,
        persistence::Member<&ScriptableNotification::DelayInHours>,
        persistence::Member<&ScriptableNotification::ShouldReschedule>>;
};

/// Texts that take turns. The key of each has an end for the title and one for the text.
struct ProjectNotificationsPool
{
    std::string Id;
    std::vector<std::string> Texts;

    using Fields = std::tuple<persistence::Member<&ProjectNotificationsPool::Id>,
        persistence::Member<&ProjectNotificationsPool::Texts>>;
};

/// The game's own reminders. The player's record numbers the pools, so new ones come last.
struct ProjectNotificationSettings
{
    /// From the first hour until before the second the phone may ring.
    int MinHour = 10;
    int MaxHour = 22;
    int PreferredHour = 19;
    int PreferredMinutes = 58;
    std::vector<ScriptableNotification> Notifications;
    std::vector<ProjectNotificationsPool> NotificationPools;

    bool IsPrimeHour(int hour) const { return MinHour <= hour && hour < MaxHour; }

    using Fields = std::tuple<persistence::Member<&ProjectNotificationSettings::MinHour>,
        persistence::Member<&ProjectNotificationSettings::MaxHour>,
        persistence::Member<&ProjectNotificationSettings::PreferredHour>,
        persistence::Member<&ProjectNotificationSettings::PreferredMinutes>,
        persistence::Member<&ProjectNotificationSettings::Notifications>,
        persistence::Member<&ProjectNotificationSettings::NotificationPools>>;
};

} // namespace shell
