#pragma once

#include <string>

namespace modules::rewarded
{

/// Why the pop-up opens.
enum class OpenReason
{
    no_ads,
    show_popup,
};

// These are sent by their names.

enum class AnalyticsShowReason
{
    no_ads,
    no_internet,
    success,
};

enum class AnalyticsPopup
{
    icon_based,
    text_based,
    no_ads,
    no_popup,
    custom,
};

enum class AnalyticsAction
{
    close,
    action,
    custom_button,
};

/// Sent as a number.
enum class AnalyticsStatus
{
    Nothing,
    Given,
    GivenBySpecialButton,
};

/// What is sent of one offer. An attempt is a press of the button in "rewarded_popup_action", and a try to
/// get a video in "rewarded_popup_status".
class RewardedAnalytics
{
public:
    RewardedAnalytics() = default;
    RewardedAnalytics(std::string placement, AnalyticsPopup popup, int tries)
        : m_placement(std::move(placement)), m_popup(popup), m_tries(tries)
    {
    }

    void SendPopupOpen(AnalyticsShowReason reason, bool isReady);
    void SendPopupAction(AnalyticsAction action, bool isReady);
    void SendStatus(AnalyticsStatus status) const;

private:
    std::string m_placement;
    AnalyticsPopup m_popup = AnalyticsPopup::no_popup;
    AnalyticsShowReason m_reason = AnalyticsShowReason::no_ads;
    int m_tries = 0;
    int m_attempts = 0;
};

} // namespace modules::rewarded
