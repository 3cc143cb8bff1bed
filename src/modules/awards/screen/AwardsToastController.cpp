#include "modules/awards/screen/AwardsToastController.h"

#include "modules/awards/AwardsAnalytics.h"
#include "modules/awards/screen/RetryRowView.h"
#include "platform/Application.h"

namespace modules::awards
{

namespace
{

constexpr double AwardsToastSeconds = 5;

} // namespace

void AwardsToastController::OnShowScreen()
{
    m_hideTimer.Kill();
    m_types.clear();
    m_isSubscribed = m_isRequested = false;
    m_isListening = true;
    m_toast.OnInit({}); // its place is where it stands now
    m_toast.PlayHide({}, false);
}

void AwardsToastController::OnHideScreen(bool animated)
{
    m_hideTimer.Kill();
    m_isListening = false;
    m_toast.PlayHide({}, animated);
}

void AwardsToastController::Subscribe()
{
    m_toast.OnSubscribe();
    m_isSubscribed = true;
    if (std::exchange(m_isRequested, false)) Show();
}

void AwardsToastController::Unsubscribe()
{
    m_isListening = false;
    m_isSubscribed = false;
    m_toast.OnUnsubscribe();
}

void AwardsToastController::OnPictureFailed(AwardsTabType type)
{
    if (!m_isListening || !m_types.contains(type)) return;

    m_isListening = false;
    if (m_isSubscribed)
        Show();
    else
        m_isRequested = true;
}

void AwardsToastController::Show()
{
    auto [title, description] = NetworkTexts();
    m_toast.OnInit({.TitleText = std::move(title),
        .DescriptionText = std::move(description),
        .OnClickEvent = [this]
        {
            m_hideTimer.Kill();
            m_awards.Sounds.SoundRequest(AwardsSoundPlacements::click);
            m_toast.PlayHide();
        }});
    AwardsAnalytics::ToastShow(platform::Application::Current().HasNetwork()
                                   ? AwardsAnalytics::ToastType::error
                                   : AwardsAnalytics::ToastType::offline);
    m_toast.PlayShow();
    m_hideTimer = engine::Tween::Delay(AwardsToastSeconds, [this] { m_toast.PlayHide(); }).RealTime();
}

} // namespace modules::awards
