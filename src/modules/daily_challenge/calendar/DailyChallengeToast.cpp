#include "modules/daily_challenge/calendar/DailyChallengeToast.h"

#include "core/ApplicationUtils.h"
#include "localization/TextOf.h"
#include "sound/PlaybackController.h"

namespace modules::daily_challenge
{

void DailyChallengeToast::OnShowScreen()
{
    m_hideTimer.Kill();
    m_told.clear();
    m_isRequested = false;
    m_view.OnInit({}); // its place is where it stands now
    m_view.PlayHide({}, false);
}

void DailyChallengeToast::OnHideScreen()
{
    m_hideTimer.Kill();
    m_isRequested = false;
    m_view.PlayHide({}, false);
}

void DailyChallengeToast::Subscribe()
{
    m_isSubscribed = true;
    m_view.OnSubscribe();
    if (std::exchange(m_isRequested, false))
        OnToastRequest(
            core::ApplicationUtils::IsInternetConnection() ? ToastType::error : ToastType::offline);
}

void DailyChallengeToast::Unsubscribe()
{
    m_isSubscribed = false;
    m_view.OnUnsubscribe();
}

void DailyChallengeToast::OnToastRequest(ToastType type)
{
    if (m_told.contains(type)) return;

    if (m_isSubscribed)
        Show(type);
    else
        m_isRequested = true;
}

void DailyChallengeToast::Show(ToastType type)
{
    constexpr double ShowingDuration = 5;
    m_told.insert(type);
    DailyChallengeAnalytics::DailyChallengeToastShow(m_screen, type);
    auto [title, description] = Texts();
    m_view.OnInit({.TitleText = std::move(title),
        .DescriptionText = std::move(description),
        .OnClickEvent = [this]
        {
            m_hideTimer.Kill();
            m_view.PlayHide();
        }});
    m_view.PlayShow();
    m_hideTimer.Kill();
    m_hideTimer = engine::Tween::Delay(ShowingDuration, [this] { m_view.PlayHide(); }).RealTime();
}

std::pair<std::string, std::string> DailyChallengeToast::Texts() const
{
    using localization::TextOf;
    const bool isCup = m_screen == ToastScreen::cup;
    if (core::ApplicationUtils::IsInternetConnection())
        return {
            TextOf("dc_toast_title"), TextOf(isCup ? "dc_win_toast_description" : "dc_toast_description")};
    return {TextOf("dc_toast_offline_title"),
        TextOf(isCup ? "dc_win_toast_offline_description" : "dc_toast_offline_description")};
}

void DailyChallengeToast::ApplyLocalization()
{
    auto [title, description] = Texts();
    m_view.OnLanguageChange(std::move(title), std::move(description));
}

} // namespace modules::daily_challenge
