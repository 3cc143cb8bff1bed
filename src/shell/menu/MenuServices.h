#pragma once

#include "analytics/AnalyticsController.h"
#include "core/di/ProjectContext.h"
#include "native_bridge/VellZendesk.h"
#include "shell/launch/DeeplinkManager.h"

namespace shell
{

/// What the menu's windows work with: the project container has it by the time a window can be opened.
struct MenuServices
{
    profile::UserProfileManager& Profile = core::Need<profile::UserProfileManager>();
    const profile::ExtendedParams& Params = core::Need<profile::ExtendedParams>();
    game::GameModeController& GameMode = core::Need<game::GameModeController>();
    analytics::AnalyticsController& Analytics = core::Need<analytics::AnalyticsController>();
    native_bridge::IVellAppController& App = core::Need<native_bridge::IVellAppController>();
    native_bridge::VellZendesk& Zendesk = core::Need<native_bridge::VellZendesk>();
    native_bridge::AdsManager& Ads = core::Need<native_bridge::AdsManager>();
    DeeplinkManager& Deeplinks = core::Need<DeeplinkManager>();

    /// The last known number; a newer one is announced by the support desk.
    int UnreadMessages() const
    {
        if (Zendesk.IsInitialized()) Zendesk.RequestUnreadMessagesCount();
        return Zendesk.MessagesCount();
    }
};

} // namespace shell
