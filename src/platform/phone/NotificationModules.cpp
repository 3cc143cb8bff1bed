/*
 * Keeps the notifications that the program schedules and, when it cancels them, notes those that
 * were due by then. Schedule and CancelAll work on one shared list, and nothing is told until
 * CancelAll is called.
 */
#include "platform/LocalNotifications.h"
#include "platform/phone/Modules.h"

namespace platform
{

namespace
{

constexpr std::int32_t ApiLevel = 34;

std::string PhoneTime()
{
    const engine::DateTime::Fields now = engine::Host::Current().WorldClock().Now().Calendar();
    // Zero padding makes texts sort as times do: "09:05:00" comes before "10:00:00", while
    // "9:05:00" would not. The program has to pass its times in this same form.
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", now.Year, now.Month, now.Day, now.Hour,
        now.Minute, now.Second);
}

class PhoneNotifications
{
public:
    explicit PhoneNotifications(ScriptedPhone& phone) : m_phone(phone) {}

    void Schedule(const JavaArguments& arguments)
    {
        // The second argument is passed over. A multimap keeps two notifications of the same time.
        m_scheduled.emplace(arguments.at(0).To<std::string>(), arguments.at(2).To<std::string>());
    }
    /// The program gets no frames while nobody sees it: what has been due meanwhile is told now.
    void CancelAll()
    {
        // At 10:00 one from 09:00 is noted and one for 11:00 isn't; both are dropped.
        const std::string now = PhoneTime();
        for (const auto& [time, title] : m_scheduled)
            if (time <= now) m_phone.Note(fmt::format("Notification at {}: {}", time, title));
        m_scheduled.clear();
    }

private:
    ScriptedPhone& m_phone;
    /// Titles by times, which sort as texts.
    std::multimap<std::string, std::string> m_scheduled;
};

} // namespace

void AddNotificationModules(ScriptedPhone& phone)
{
    phone.AddMethods("android.os.Build$VERSION", {{"SDK_INT", Always(ApiLevel)}});
    const auto notifications = std::make_shared<PhoneNotifications>(phone);
    phone.AddMethods(LocalNotifications::ClassName,
        {
            {"RegisterChannel", Nothing},
            {"Schedule",
                [notifications](const JavaArguments& arguments)
                {
                    notifications->Schedule(arguments);
                    return JavaValue();
                }},
            {"CancelAll",
                [notifications](const JavaArguments&)
                {
                    notifications->CancelAll();
                    return JavaValue();
                }},
            {"GetOpened", Always(-1)},
        });
}

} // namespace platform
