#pragma once

#include "shell/notifications/INotificationsController.h"

#include <functional>

namespace bindings
{

/// What a module has to tell a player who is away, for the game's scheduler.
class ModuleNotifications final : public shell::INotificationsProvider
{
public:
    struct Channel
    {
        std::string Id;
        /// The player sees it in the phone's settings.
        std::string Name;
        shell::LocalNotificationsPriorities Priority;
    };
    struct Entry
    {
        std::uint32_t Id = 0;
        std::string Title;
        std::string Message;
        /// On the device's own clock.
        engine::DateTime ShowTime;
    };
    /// Asked each time the player leaves.
    using GetEntries = std::function<std::vector<Entry>()>;

    ModuleNotifications(shell::INotificationsController& controller, Channel channel, GetEntries getEntries);
    ~ModuleNotifications() override { m_controller.RemoveNotificationsProvider(*this); }
    ModuleNotifications(const ModuleNotifications&) = delete;

    void RequestNotifications() override;

private:
    shell::INotificationsController& m_controller;
    Channel m_channel;
    GetEntries m_getEntries;
};

} // namespace bindings
