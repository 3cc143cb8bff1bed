#include "bindings/ModuleNotifications.h"

namespace bindings
{

ModuleNotifications::ModuleNotifications(
    shell::INotificationsController& controller, Channel channel, GetEntries getEntries)
    : m_controller(controller), m_channel(std::move(channel)), m_getEntries(std::move(getEntries))
{
    controller.AddNotificationsProvider(*this);
}

void ModuleNotifications::RequestNotifications()
{
    std::vector<shell::PriorityNotificationData> notifications;
    for (Entry& entry : m_getEntries())
        notifications.push_back({.Id = entry.Id,
            .Title = std::move(entry.Title),
            .Message = std::move(entry.Message),
            .ShowTime = entry.ShowTime,
            .Priority = m_channel.Priority,
            .ChannelId = m_channel.Id,
            .ChannelName = m_channel.Name});
    m_controller.AddNotifications(std::move(notifications));
}

} // namespace bindings
