/*
 * Plans the game's own reminders and gives each the text whose turn it is. The constructor unpacks
 * the next place in every pool from one stored number. A request first moves those places past
 * what was delivered, then plans on a copy, and at the end packs the places into the stored number
 * again. A reminder's index in the settings is also its notification id, which leads a delivered
 * one back to its pool.
 */
#include "shell/notifications/ProjectNotificationsProvider.h"

#include "engine/Host.h"
#include "localization/TextOf.h"

namespace shell
{

namespace
{

constexpr const char* AndroidNotificationsChannelId = "logic_inner_notifications";
constexpr const char* AndroidNotificationsChannelName = "Logic Inner notifications";
constexpr int BitsPerNotificationIndex = 3;
constexpr int MaxBitsCount = 32;

// 10 pools get 3 bits each, 11 get 32 / 11 = 2, and more than 32 get 0, so that no place is
// stored.
int BitsFor(std::size_t poolCount)
{
    return std::min(BitsPerNotificationIndex, MaxBitsCount / std::max(int(poolCount), 1));
}

std::uint32_t GetMask(int bits)
{
    return (1u << bits) - 1;
}

} // namespace

// The places are counted from m_settings because the parameter has been moved from by then;
// m_settings must stay declared before m_places.
ProjectNotificationsProvider::ProjectNotificationsProvider(INotificationsController& controller,
    ProjectNotificationSettings settings, profile::NotificationSettings& stored)
    : m_controller(controller), m_settings(std::move(settings)), m_stored(stored),
      m_places(DecodeNotificationIndices(stored.EncodedIndices, m_settings.NotificationPools.size()))
{
    controller.AddNotificationsProvider(*this);
}

int ProjectNotificationsProvider::EncodeNotificationIndices(const std::vector<int>& places)
{
    const int bits = BitsFor(places.size());
    std::uint32_t encoded = 0;
    // The first pool has the lowest bits: places 2 and 5 at 3 bits each give 2 | 5 << 3 = 42.
    for (std::size_t i = 0; bits > 0 && i < places.size(); ++i)
        encoded |= (std::uint32_t(places[i]) & GetMask(bits)) << (int(i) * bits);
    return int(encoded);
}

std::vector<int> ProjectNotificationsProvider::DecodeNotificationIndices(int encoded, std::size_t poolCount)
{
    std::vector<int> places(poolCount);
    const int bits = BitsFor(poolCount);
    // A negative number leaves every place at 0.
    for (std::size_t i = 0; bits > 0 && encoded >= 0 && i < poolCount; ++i)
        places[i] = int((std::uint32_t(encoded) >> (int(i) * bits)) & GetMask(bits));
    return places;
}

void ProjectNotificationsProvider::RequestNotifications()
{
    AdvanceDelivered();
    // Reminders that share a pool get successive texts from the copy, while m_places moves only
    // for what was delivered.
    std::vector<int> places = m_places;
    for (std::size_t i = 0; i < m_settings.Notifications.size(); ++i)
    {
        const ScriptableNotification& reminder = m_settings.Notifications[i];
        const auto pool = FindPool(reminder);
        if (!pool) continue;

        // The text is taken before the time is known, so a reminder that is dropped still uses up
        // its turn in this plan.
        const std::string& text = m_settings.NotificationPools[*pool].Texts[TakePlace(places, *pool)];
        const std::string titleKey = text + "_title", messageKey = text + "_text";
        if (const auto time = ShowTimeOf(reminder))
            m_controller.AddNotification({.Id = std::uint32_t(i),
                .Title = localization::TextOf(titleKey),
                .Message = localization::TextOf(messageKey),
                .ShowTime = *time,
                .ChannelId = AndroidNotificationsChannelId,
                .ChannelName = AndroidNotificationsChannelName});
    }
    m_stored.EncodedIndices = EncodeNotificationIndices(m_places);
}

std::optional<std::size_t> ProjectNotificationsProvider::FindPool(
    const ScriptableNotification& reminder) const
{
    const auto& pools = m_settings.NotificationPools;
    const auto found = std::ranges::find(pools, reminder.PoolId, &ProjectNotificationsPool::Id);
    // Refusing an empty pool here keeps TakePlace from dividing by zero.
    if (found == pools.end() || found->Texts.empty()) return {};
    return found - pools.begin();
}

std::size_t ProjectNotificationsProvider::TakePlace(std::vector<int>& places, std::size_t pool) const
{
    const std::size_t count = m_settings.NotificationPools[pool].Texts.size();
    // It may have been stored when the pool was longer.
    const std::size_t place = std::size_t(places[pool]) < count ? std::size_t(places[pool]) : 0;
    places[pool] = int((place + 1) % count);
    return place;
}

void ProjectNotificationsProvider::AdvanceDelivered()
{
    for (const PriorityNotificationData& seen : m_controller.DeliveredNotifications())
    {
        // Ids count only within this channel, and one beyond the list has no reminder to look up.
        if (seen.ChannelId != AndroidNotificationsChannelId || seen.Id >= m_settings.Notifications.size())
            continue;
        if (const auto pool = FindPool(m_settings.Notifications[seen.Id])) TakePlace(m_places, *pool);
    }
}

std::optional<engine::DateTime> ProjectNotificationsProvider::ShowTimeOf(
    const ScriptableNotification& reminder) const
{
    const engine::DateTime time =
        engine::Host::Current().WorldClock().Now().AddSeconds(reminder.DelayInHours * 3600.);
    if (m_settings.IsPrimeHour(time.Calendar().Hour)) return time;
    if (!reminder.ShouldReschedule) return {};

    // With the default settings, 23:00 moves to 19:58 on the next day, but 02:00 to 19:58 on the
    // same day.
    const engine::DateTime preferred =
        time.Date().AddSeconds(m_settings.PreferredHour * 3600. + m_settings.PreferredMinutes * 60.);
    return preferred < time ? preferred.AddDays(1) : preferred;
}

} // namespace shell
