#pragma once

#include "native_bridge/IVellUtils.h"

namespace shell
{

/// Asks the player whether they want notifications. The game goes on when they have answered.
class NotificationsController
{
public:
    explicit NotificationsController(native_bridge::IVellUtils& utils)
        : m_answered(utils.RequestForNotificationsResult().Subscribe(
              [this](bool) { m_isPermissionResolved = true; }))
    {
        try
        {
            utils.RequestPermissionForNotifications();
        }
        catch (...)
        {
            m_isPermissionResolved = true; // nobody will answer
            throw;
        }
    }

    bool IsPermissionResolved() const { return m_isPermissionResolved; }

private:
    bool m_isPermissionResolved = false;
    engine::Subscription m_answered;
};

} // namespace shell
