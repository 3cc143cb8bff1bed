/*
 * Builds and sends the events of one offer. SendPopupOpen stores the reason that later action
 * events repeat, so it has to come before SendPopupAction, whose count of tries then reaches
 * SendStatus.
 */
#include "modules/rewarded/RewardedAnalytics.h"

#include "native_bridge/analytics/VellMontAnalytics.h"

namespace modules::rewarded
{

using native_bridge::VellMontAnalytics;

void RewardedAnalytics::SendPopupOpen(AnalyticsShowReason reason, bool isReady)
{
    m_reason = reason;
    VellMontAnalytics::Create("rewarded_popup_open")
        .AddParam("reason", reason)
        .AddParam("placement", m_placement)
        .AddParam("is_ready", int(isReady))
        .AddParam("type", m_popup)
        .Send();
}

void RewardedAnalytics::SendPopupAction(AnalyticsAction action, bool isReady)
{
    // A `custom_button` press raises `m_attempts` alone, and a close raises neither. Starting from
    // 1 try, one `action` press sends attempt 1 here and leaves 2 for the status.
    if (action == AnalyticsAction::action) ++m_tries;
    if (action != AnalyticsAction::close) ++m_attempts;
    VellMontAnalytics::Create("rewarded_popup_action")
        .AddParam("action", action)
        .AddParam("attempt", m_attempts)
        .AddParam("reason", m_reason)
        .AddParam("placement", m_placement)
        .AddParam("is_ready", int(isReady))
        .AddParam("type", m_popup)
        .Send();
}

void RewardedAnalytics::SendStatus(AnalyticsStatus status) const
{
    VellMontAnalytics::Create("rewarded_popup_status")
        .AddParam("placement", m_placement)
        .AddParam("type", m_popup)
        .AddParam("state", int(status))
        .AddParam("attempt", m_tries)
        .Send();
}

} // namespace modules::rewarded
