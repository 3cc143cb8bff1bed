#include "bindings/ModuleNotifications.h"

#include <doctest/doctest.h>

namespace bindings
{

namespace
{

struct SchedulerOfTest final : shell::INotificationsController
{
    const std::vector<shell::PriorityNotificationData>& DeliveredNotifications() const override
    {
        return Added;
    }
    void AddNotificationsProvider(shell::INotificationsProvider& provider) override { Provider = &provider; }
    void RemoveNotificationsProvider(shell::INotificationsProvider&) override { Provider = nullptr; }
    void AddNotification(shell::PriorityNotificationData data) override { Added.push_back(std::move(data)); }
    void AddNotifications(std::vector<shell::PriorityNotificationData> list) override
    {
        std::ranges::move(list, std::back_inserter(Added));
    }
    int GetClickedNotification() const override { return -1; }

    shell::INotificationsProvider* Provider = nullptr;
    std::vector<shell::PriorityNotificationData> Added;
};

} // namespace

TEST_CASE("ModuleNotifications: what a module has to tell, each time the player leaves")
{
    SchedulerOfTest scheduler;
    std::vector<ModuleNotifications::Entry> entries;
    const ModuleNotifications notifications(scheduler,
        {"liveops_notifications", "LiveOps notifications", shell::LocalNotificationsPriorities::Liveops},
        [&] { return entries; });
    REQUIRE(scheduler.Provider == &notifications);
    scheduler.Provider->RequestNotifications();
    CHECK(scheduler.Added.empty());

    entries = {{7, "The map", "One day is left", engine::DateTime(5)}, {8, "The map", "It is over", {}}};
    scheduler.Provider->RequestNotifications();
    REQUIRE(scheduler.Added.size() == 2);
    const shell::PriorityNotificationData& first = scheduler.Added[0];
    CHECK(first.Id == 7);
    CHECK(first.Message == "One day is left");
    CHECK(first.ShowTime == engine::DateTime(5));
    CHECK(first.ChannelId == "liveops_notifications");
    CHECK(first.Priority == shell::LocalNotificationsPriorities::Liveops);
}

} // namespace bindings
