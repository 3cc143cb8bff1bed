#include "modules/rewarded/RewardedAdButton.h"

#include "engine/Type.h"
#include "localization/TextOf.h"

namespace modules::rewarded
{

void RewardedAdButton::Show(RewardedManager& manager)
{
    m_manager = &manager;
    if (!CanStart()) return SetLook(Look::no_wifi);
    SetLook(IsNoAd() && !manager.IsFree() ? Look::loading_no_ad : Look::good);
}

void RewardedAdButton::Subscribe()
{
    m_isSubscribed = true;
    // What it shows goes on from here: the window has come.
    if (m_look == Look::no_wifi) return WaitForInternet();
    if (m_look == Look::loading_no_ad) return LookForVideo();
    SetLook(m_look);
}

void RewardedAdButton::Unsubscribe()
{
    m_isSubscribed = false;
    m_clicked = {};
    StopRoutines();
}

void RewardedAdButton::Press()
{
    m_manager->RequestSound(SoundPlacement::click);
    m_manager->SendPopupAction(AnalyticsAction::action);
    Start();
}

void RewardedAdButton::ClickAutomatically()
{
    StopRoutines();
    Start();
}

void RewardedAdButton::Start()
{
    if (m_manager->IsFree() || m_manager->IsRewardedReady()) return Clicked.Raise();
    CanStart() ? LookForVideo() : WaitForInternet();
}

void RewardedAdButton::LockWithoutChange()
{
    StopRoutines();
    SetLook(Look::good_stub);
}

void RewardedAdButton::Unlock()
{
    StopRoutines();
    CanStart() ? SetLook(Look::good) : WaitForInternet();
}

void RewardedAdButton::LookForVideo()
{
    m_seconds = m_manager->Settings.WaitSeconds;
    SetLook(IsNoAd() ? Look::loading_no_ad : Look::loading);
    StartRoutine(FindVideo());
}

void RewardedAdButton::WaitForInternet()
{
    SetLook(Look::no_wifi);
    StartRoutine(CheckInternet());
}

engine::Routine RewardedAdButton::FindVideo()
{
    for (; m_seconds > 0; --m_seconds)
    {
        ShowTexts();
        co_await engine::RealSeconds(1);
        if (m_manager->IsRewardedReady()) co_return Clicked.Raise();
    }
    TryUsed.Raise();
}

engine::Routine RewardedAdButton::CheckInternet()
{
    do
        co_await engine::RealSeconds(1);
    while (!m_manager->IsReachable());
    if (IsNoAd() && m_manager->NeedForceAttempt()) co_return Start();
    SetLook(Look::good);
}

void RewardedAdButton::SetLook(Look look)
{
    m_look = look;
    const bool isLoading = look == Look::loading || look == Look::loading_no_ad;
    const bool isGood = look == Look::good || look == Look::good_stub;
    m_adIcon->SetActive(isGood && !m_manager->IsFree());
    m_offlineIcon->SetActive(look == Look::no_wifi);
    m_spinner->SetActive(isLoading);
    m_button->SetIsInteractable(look != Look::no_wifi && look != Look::loading_no_ad);
    m_clicked = {};
    if (look == Look::good && m_isSubscribed) m_clicked = m_button->Clicked.Subscribe([this] { Press(); });
    ShowTexts();
}

void RewardedAdButton::ShowTexts()
{
    const std::string key = m_look == Look::loading_no_ad ? "noads_loadingad_button"
                            : IsNoAd()                    ? "noads_tryagain_button"
                                                          : m_manager->Item().ButtonOkKey;
    m_label->SetText(localization::TextOf(key));
    m_secondsText->SetText(fmt::to_string(m_seconds));
}

} // namespace modules::rewarded

template struct engine::Registered<modules::rewarded::RewardedAdButton>;
