#pragma once

#include "profile/SmallSettings.h"
#include "shell/notifications/INotificationsController.h"
#include "shell/notifications/ProjectNotificationSettings.h"

namespace shell
{

/// The game's own reminders. What the player has seen of a pool of texts is followed by the next one.
class ProjectNotificationsProvider final : public INotificationsProvider
{
public:
    ProjectNotificationsProvider(INotificationsController& controller, ProjectNotificationSettings settings,
        profile::NotificationSettings& stored);

    void RequestNotifications() override;

    /// For each pool the place of its next text, all in one number; places too large for their bits are cut.
    static int EncodeNotificationIndices(const std::vector<int>& places);
    static std::vector<int> DecodeNotificationIndices(int encoded, std::size_t poolCount);

private:
    /// None where the settings name no such pool, or an empty one.
    std::optional<std::size_t> FindPool(const ScriptableNotification& reminder) const;
    /// The place, and the one after it for the next call.
    std::size_t TakePlace(std::vector<int>& places, std::size_t pool) const;
    void AdvanceDelivered();
    std::optional<engine::DateTime> ShowTimeOf(const ScriptableNotification& reminder) const;

    INotificationsController& m_controller;
    ProjectNotificationSettings m_settings;
    profile::NotificationSettings& m_stored;
    std::vector<int> m_places;
};

} // namespace shell
