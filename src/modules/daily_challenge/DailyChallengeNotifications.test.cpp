#include "modules/daily_challenge/DailyChallengeNotifications.h"

#include "modules/daily_challenge/TestProgress.h"

namespace modules::daily_challenge
{

TEST_CASE_FIXTURE(TestProgress, "Daily reminders: seven of them, none at night")
{
    struct Case
    {
        std::string_view Name;
        engine::DateTime::Fields LeftAt, First;
    };
    const Case cases[] = {
        {"by day", {2026, 3, 1, 12, 5, 7}, {2026, 3, 2, 12, 5, 7}},
        {"the last good minute", {2026, 3, 1, 21, 59}, {2026, 3, 2, 21, 59}},
        {"late", {2026, 3, 1, 23, 30, 7}, {2026, 3, 2, 18, 58, 7}},
        {"early", {2026, 3, 1, 9, 59}, {2026, 3, 2, 18, 58}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const engine::DateTime first = *engine::DateTime::From(c.First);
        Test.Time.SetUtcNow(Test.Time.ToUtc(*engine::DateTime::From(c.LeftAt)));
        const auto reminders = GetNotifications();
        REQUIRE(reminders.size() == 7);
        for (int day = 0; day < 7; ++day)
            CHECK(reminders[std::size_t(day)].TimeToShow == first.AddDays(day));
        CHECK(reminders[0].Id != reminders[6].Id);
        CHECK(reminders[0].Id == GetNotifications()[0].Id);
    }
}

} // namespace modules::daily_challenge
