#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/holidays/HolidayController.h"
#include "persistence/providers/PreferencesDataProvider.h"

namespace modules::holidays
{

using engine::DateTime;

namespace
{

/// Where two reminders fall on one day, the first of these is kept.
enum class ReminderPriority
{
    Start,
    DayLast,
    Day2,
    DayUntil3,
    DayUntil5,
};

struct ReminderKind
{
    ReminderPriority Priority;
    const char* Id;
    const char* Texts; ///< what those of its keys begin with
};

constexpr ReminderKind StartReminder{
    ReminderPriority::Start, "holiday_notiffication_start_", "um_holiday_notiffication_1day"};
constexpr ReminderKind LastDayReminder{
    ReminderPriority::DayLast, "holiday_notiffication_1dayleft_", "um_holiday_notiffication_1left"};
constexpr ReminderKind SecondDayReminder{
    ReminderPriority::Day2, "holiday_notiffication_day_2_", "um_holiday_notiffication_2day"};
constexpr ReminderKind ThreeDaysReminder{
    ReminderPriority::DayUntil3, "holiday_notiffication_3daysleft_", "um_holiday_notiffication_3left"};
constexpr ReminderKind FiveDaysReminder{
    ReminderPriority::DayUntil5, "holiday_notiffication_5daysleft_", "um_holiday_notiffication_5left"};

/// The time of the last start reminder. It comes an hour after the player leaves, so whoever leaves again and
/// again would get it each time.
constexpr const char* LastStartReminderKey = "holiday_start_reminder";

DateTime AtTime(DateTime day, int hour, int minute)
{
    return day.Date().AddSeconds((hour * 60 + minute) * 60);
}

/// At most one a day.
class ReminderDays
{
public:
    /// `last` has come if its time was over when the player returned.
    ReminderDays(const events_core::SubControllerLocalization& texts, DateTime last, DateTime returned)
        : m_texts(texts), m_dayThatHadOne(last < returned ? last.Date() : DateTime())
    {
    }

    void Add(const ReminderKind& kind, const Holiday& event, DateTime time)
    {
        if (time.Date() == m_dayThatHadOne) return;

        const auto held = std::ranges::find(m_reminders, time.Date(), &Reminder::Day);
        if (held != m_reminders.end())
        {
            if (held->Priority <= kind.Priority) return;
            m_reminders.erase(held);
        }
        const auto text = [&](std::string_view part)
        { return m_texts.GetTranslation(fmt::format("{}_{}", kind.Texts, part), event.Key(), false); };
        m_reminders.push_back({time.Date(), kind.Priority,
            {event.Key(), kind.Id, core::ToUnixTimestamp(time), text("title"), text("body"), {}}});
    }

    std::vector<events_core::EventNotificationData> Take()
    {
        std::vector<events_core::EventNotificationData> all;
        for (Reminder& reminder : m_reminders)
            all.push_back(std::move(reminder.Data));
        return all;
    }

private:
    struct Reminder
    {
        DateTime Day;
        ReminderPriority Priority;
        events_core::EventNotificationData Data;
    };

    const events_core::SubControllerLocalization& m_texts;
    DateTime m_dayThatHadOne;
    std::vector<Reminder> m_reminders;
};

/// An hour from now, when the player is awake then.
void AddStartReminder(ReminderDays& days, const Holiday& event, DateTime start, DateTime now)
{
    if (event.Data().IsEventScreenShown || start.Date() != now.Date()) return;

    const auto clock = now.Calendar();
    DateTime time = AtTime(now, clock.Hour + 1, clock.Minute);
    if (time.Date() != now.Date()) return;
    time = std::max(time, AtTime(now, 8, 30));
    if (time <= AtTime(now, 20, 58)) days.Add(StartReminder, event, time);
}

void AddDayReminders(ReminderDays& days, const Holiday& event, DateTime start, DateTime now)
{
    const auto atEvening = [](DateTime day) { return AtTime(day, 17, 58); };
    const DateTime finish = event.FinishDate();
    const DateTime lastDay = finish > atEvening(finish) ? finish : finish.AddDays(-1);
    for (const auto& [kind, day] :
        {std::pair(LastDayReminder, lastDay), std::pair(SecondDayReminder, start.AddDays(1)),
            std::pair(ThreeDaysReminder, lastDay.AddDays(-3)),
            std::pair(FiveDaysReminder, lastDay.AddDays(-5))})
        if (const DateTime time = atEvening(day); time >= std::max(now, start) && time <= finish)
            days.Add(kind, event, time);
}

} // namespace

std::vector<events_core::EventNotificationData> HolidayFeatureNotifications::GetNotifications()
{
    const DateTime now = core::VTime::Now();
    persistence::PreferencesDataProvider values;
    const auto last = core::FromUnixTimestamp(values.GetValue<std::uint32_t>(LastStartReminderKey, 0));
    ReminderDays days(m_controller.Core().Localization, last, m_returned);
    for (const auto& event : m_controller.Processor.Events())
    {
        const bool isRunning = event->State() == HolidayState::Active && !event->IsFinishedByTime();
        if (!isRunning || event->Has(HolidayFlags::IsWin)) continue;
        if (!event->Packages.TrySetLocalization(EventPackageType::Banner)) continue;

        const DateTime start = core::FromUnixTimestamp(event->Data().StartTime);
        AddStartReminder(days, *event, start, now);
        AddDayReminders(days, *event, start, now);
    }

    auto reminders = days.Take();
    const auto planned =
        std::ranges::find(reminders, StartReminder.Id, &events_core::EventNotificationData::NotificationId);
    if (planned != reminders.end())
    {
        values.SetValue(LastStartReminderKey, planned->TimeUnixSec);
        values.ForceSave(); // the phone may end a program that isn't seen
    }
    return reminders;
}

} // namespace modules::holidays
