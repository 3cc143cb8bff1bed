#include "shell/notifications/NotificationsController.h"

#include "bindings/LiveModules.h"
#include "native_bridge/VellAppController.h"
#include "profile/SmallSettings.h"
#include "run/MenuRun.h"
#include "shell/notifications/ProjectNotificationsProvider.h"

namespace shell
{

namespace
{

constexpr double NotificationsTestHour = 3600;

/// Tells what it is told to tell, so many hours after the player has left.
struct NotificationsTestModule final : INotificationsProvider
{
    struct Entry
    {
        std::string Title;
        double Hours;
        LocalNotificationsPriorities Priority;
    };

    void RequestNotifications() override
    {
        if (Fails) throw std::runtime_error("The module fails");
        for (const Entry& entry : Entries)
            Controller->AddNotification({.Title = entry.Title,
                .ShowTime = engine::Host::Current().WorldClock().Now().AddSeconds(
                    entry.Hours * NotificationsTestHour),
                .Priority = entry.Priority,
                .ChannelId = "test",
                .ChannelName = "Test"});
    }

    INotificationsController* Controller = nullptr;
    std::vector<Entry> Entries;
    bool Fails = false;
};

std::vector<std::string> SeenNotifications(const run::HeadlessGame& game)
{
    constexpr std::string_view Mark = "Notification at ";
    std::vector<std::string> seen;
    for (const std::string& line : game.Log())
        if (line.starts_with(Mark)) seen.push_back(line.substr(Mark.size()));
    return seen;
}

} // namespace

TEST_CASE("Notifications: who stays away is reminded, each time by another text")
{
    run::MenuRun game({}, [] { bindings::LiveModules().clear(); });
    game.LeaveFor(193 * NotificationsTestHour);
    REQUIRE(SeenNotifications(game).size() == 1);
    CHECK(SeenNotifications(game)[0].ends_with("The board is set"));
    game.LeaveFor(721 * NotificationsTestHour);
    const auto seen = SeenNotifications(game);
    REQUIRE(seen.size() == 4);
    CHECK(seen[1].ends_with("A double six today?"));
    CHECK(seen[3].ends_with("Got a few minutes?"));
    game.Run(1);
    game.LeaveFor(1);
    CHECK(SeenNotifications(game).size() == 4);
}

TEST_CASE("Notifications: the game's own come when the daily challenge has stopped to call")
{
    run::MenuRun game;
    game.LeaveFor(721 * NotificationsTestHour);
    std::map<std::string, int> days;
    for (const std::string& seen : SeenNotifications(game))
        ++days[seen.substr(0, 10)];
    CHECK(days.size() > 7);
    for (const auto& [day, count] : days)
        CHECK(count == 1);
    for (const char* title : {"The board is set", "A double six today?", "We’ve saved you a seat"})
    {
        CAPTURE(title);
        CHECK(game.HasLogged(title));
    }
}

TEST_CASE("Notifications: of one minute only the most important are shown")
{
    using enum LocalNotificationsPriorities;
    NotificationsTestModule module;
    run::MenuRun game({}, [] { bindings::LiveModules().clear(); });
    module.Controller = &game.Get<INotificationsController>();
    module.Controller->AddNotificationsProvider(module);
    module.Controller->AddNotificationsProvider(module);
    module.Entries = {{"later", 3, Liveops}, {"event", 2, Liveops}, {"daily", 2, DailyChallenge},
        {"other daily", 1, DailyChallenge}, {"also daily", 1, DailyChallenge},
        {"tournament", 2, Tournaments}};
    game.LeaveFor(4 * NotificationsTestHour);
    std::string titles;
    for (const std::string& seen : SeenNotifications(game))
        titles += seen.substr(seen.find(": ") + 2) + ", ";
    CHECK(titles == "other daily, also daily, event, later, ");

    SUBCASE("a module that fails spoils one round only")
    {
        module.Fails = true;
        game.LeaveFor(4 * NotificationsTestHour);
        CHECK(SeenNotifications(game).size() == 4);
        CHECK_FALSE(game.TakeErrors().empty());
        module.Fails = false;
        game.LeaveFor(4 * NotificationsTestHour);
        CHECK(SeenNotifications(game).size() == 8);
    }
}

TEST_CASE("Notifications: nothing is scheduled for who doesn't want it, or on old phones")
{
    run::MenuRun game;
    SUBCASE("refused")
    {
        game.Native("VPermissionRequestResult",
            R"({"permission":"android.permission.POST_NOTIFICATIONS","result":false})");
    }
    SUBCASE("the configuration wants a newer Android")
    {
        game.Native("VConfigReceived", R"({"config":"{\"local_notifications_android_api_level\":35}"})");
    }
    game.LeaveFor(30 * NotificationsTestHour);
    CHECK(SeenNotifications(game).empty());
    CHECK_FALSE(game.HasLogged("LocalNotifications.Schedule"));
}

TEST_CASE("ProjectNotificationsProvider: reminders come by day")
{
    struct Controller final : INotificationsController
    {
        const std::vector<PriorityNotificationData>& DeliveredNotifications() const override { return None; }
        void AddNotificationsProvider(INotificationsProvider&) override {}
        void RemoveNotificationsProvider(INotificationsProvider&) override {}
        void AddNotification(PriorityNotificationData notification) override
        {
            Added.push_back(std::move(notification));
        }
        void AddNotifications(std::vector<PriorityNotificationData>) override {}
        int GetClickedNotification() const override { return -1; }

        std::vector<PriorityNotificationData> None, Added;
    };
    struct Case
    {
        std::string_view Name;
        int LeftAt; // minutes after midnight
        bool ShouldReschedule;
        std::optional<int> ShownAt;
    };
    constexpr int Day = 24 * 60;
    const Case cases[] = {
        {"by day", 15 * 60 + 10, true, 18 * 60 + 10},
        {"late in the evening", 20 * 60 + 30, true, Day + 19 * 60 + 58},
        {"late in the evening, or not at all", 20 * 60 + 30, false, {}},
        {"at night", 90, true, 19 * 60 + 58},
        {"the first good hour", 7 * 60, true, 10 * 60},
        {"the first bad hour", 19 * 60, true, Day + 19 * 60 + 58},
    };
    run::MenuRun game;
    auto& clock = dynamic_cast<engine::VirtualClock&>(
        const_cast<engine::Clock&>(game.Running().WorldClock())); // the player sets it
    const engine::DateTime midnight = clock.Now().Date();
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        clock.SetUtcNow(clock.ToUtc(midnight.AddSeconds(c.LeftAt * 60)));
        Controller controller;
        ProjectNotificationsProvider provider(controller,
            {.Notifications = {{"pool", 3, c.ShouldReschedule}, {"no such pool", 3, true}},
                .NotificationPools = {{"pool", {"reminder_1"}}}},
            game.Profile().NotificationSettings);
        provider.RequestNotifications();
        REQUIRE(controller.Added.size() == (c.ShownAt ? 1 : 0));
        if (c.ShownAt) CHECK(controller.Added[0].ShowTime == midnight.AddSeconds(*c.ShownAt * 60));
    }
}

TEST_CASE("ProjectNotificationsProvider: places of the pools in one number")
{
    const auto keep = [](const std::vector<int>& places)
    {
        return ProjectNotificationsProvider::DecodeNotificationIndices(
            ProjectNotificationsProvider::EncodeNotificationIndices(places), places.size());
    };
    CHECK(keep({7, 0, 5}) == std::vector{7, 0, 5});
    CHECK(keep({5, 1, 0, 0, 0, 0, 0, 0, 0, 0, 3}) == std::vector{1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 3});
    CHECK(ProjectNotificationsProvider::DecodeNotificationIndices(-1, 2) == std::vector{0, 0});
}

} // namespace shell
