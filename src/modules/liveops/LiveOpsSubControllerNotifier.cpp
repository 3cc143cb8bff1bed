#include "modules/liveops/LiveOpsSubControllerNotifier.h"

#include "core/VTime.h"
#include "modules/liveops/LiveOpsLocalization.h"
#include "net/qpx/HashValue.h"

namespace modules::liveops
{

namespace
{

struct Reminder
{
    int Day;          ///< after the start
    const char* Name; ///< in its keys
    int Priority;
    bool Condition = true;
};

std::optional<LiveOpsReminder> MakeNotification(const LiveOpsEvent& event, const Reminder& reminder)
{
    constexpr double ShowTime = 18 * 3600 + 58 * 60;
    const engine::DateTime time = event.StartDate().Date().AddDays(reminder.Day).AddSeconds(ShowTime);
    if (core::VTime::Now() > time || time > event.FinishDate()) return {};

    const std::string key = fmt::format("liveops_notiffication_{}", reminder.Name);
    return LiveOpsReminder{net::HashValue::Hash(key + "_title"),
        LiveOpsLocalization::GetTranslation(key + "_title"),
        LiveOpsLocalization::GetTranslation(key + "_body"), time, reminder.Priority, reminder.Condition};
}

/// Of two at the same time the more important one stays.
void AddNotification(std::vector<LiveOpsReminder>& list, LiveOpsReminder added)
{
    const auto same = std::ranges::find(list, added.TimeToShow, &LiveOpsReminder::TimeToShow);
    if (same == list.end())
        list.push_back(std::move(added));
    else if (added.Priority > same->Priority)
        *same = std::move(added);
}

} // namespace

std::vector<LiveOpsReminder> GetNotifications(const LiveOpsEvent* event)
{
    using Progress = LiveOpsEventProgress;
    if (!event || !event->IsEventInitialized() ||
        !event->PackagesValidation().IsPackageValid(LiveOpsResourceType::Localization))
        return {};

    constexpr int SecondsPerDay = 86'400;
    const int days = event->Config().duration / SecondsPerDay;
    std::vector<Reminder> reminders{{0, "start", 5, !event->IsCustomValue(Progress::GeScreen)}};
    if (event->State() == LiveOpsEventState::Started)
    {
        reminders.push_back({days - 1, "1dayleft", 4, event->IsCustomValue(Progress::HasDoneLevels)});
        if (!event->Config().is_universal)
            reminders.insert(
                reminders.end(), {{1, "day_2", 3}, {days - 3, "3daysleft", 2}, {days - 5, "5daysleft", 1}});
    }
    std::vector<LiveOpsReminder> list;
    for (const Reminder& reminder : reminders)
        if (auto notification = MakeNotification(*event, reminder))
            AddNotification(list, std::move(*notification));
    std::erase_if(list, [](const LiveOpsReminder& notification) { return !notification.Condition; });
    return list;
}

} // namespace modules::liveops
