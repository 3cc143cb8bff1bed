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
    profile::UserProfileManager& Profile = Get<profile::UserProfileManager>();
    const profile::ExtendedParams& Params = Get<profile::ExtendedParams>();
    game::GameModeController& GameMode = Get<game::GameModeController>();
    analytics::AnalyticsController& Analytics = Get<analytics::AnalyticsController>();
    native_bridge::IVellAppController& App = Get<native_bridge::IVellAppController>();
    native_bridge::VellZendesk& Zendesk = Get<native_bridge::VellZendesk>();
    native_bridge::AdsManager& Ads = Get<native_bridge::AdsManager>();
    DeeplinkManager& Deeplinks = Get<DeeplinkManager>();

    /// The last known number; a newer one is announced by the support desk.
    int UnreadMessages() const
    {
        if (Zendesk.IsInitialized()) Zendesk.RequestUnreadMessagesCount();
        return Zendesk.MessagesCount();
    }

private:
    template <class T>
    static T& Get()
    {
        return *core::ProjectContext::GetInstance<T>();
    }
};

} // namespace shell
