#include "modules/daily_challenge/calendar/DailyChallengeCalendarPlayButton.h"

#include "modules/daily_challenge/DailyChallengeUtils.h"
#include "modules/daily_challenge/banner/DailyChallengePlayButton.h"

namespace modules::daily_challenge
{

void DailyChallengeCalendarPlayButton::Subscribe(
    DailyChallengeController& controller, ui::IWindowsManager& windows)
{
    m_controller = &controller;
    m_windows = &windows;
    Owner().FindBelow<DailyChallengePlayButton>()->Show();
    m_subscriptions.Listen(Owner().Find<engine::Button>()->Clicked, [this] { OnPlayButtonClick(); });
    m_subscriptions.Listen(m_months->JumpBegan, [this](auto) { HideLoadingAnimation(); });
}

void DailyChallengeCalendarPlayButton::OnPlayButtonClick()
{
    const auto* month = m_months->CurrentMonth();
    if (!month || m_months->IsJumpActive() || !m_waiting.empty()) return;

    const std::string& key = month->Data().DateKey;
    if (month->SelectedDay() > Today()) // the clock was set back while the calendar is open
        TellError(PopupReason::incorrect_date);
    else if (m_controller->IsMonthThere(key))
        m_controller->RequestLevelStart(month->SelectedDay(), PlayClickSource::calendar);
    else
        WaitForPackage(key);
}

void DailyChallengeCalendarPlayButton::WaitForPackage(const std::string& month)
{
    m_waiting = m_controller->Resources.WaitFor(
        month,
        [this]
        {
            HideLoadingAnimation();
            if (!m_subscriptions.empty()) OnPlayButtonClick();
        },
        [this](PopupReason reason) { TellError(reason); });
    ShowLoadingAnimation();
    m_controller->Resources.DownloadContent(month);
}

void DailyChallengeCalendarPlayButton::TellError(PopupReason reason)
{
    HideLoadingAnimation();
    if (m_subscriptions.empty()) return;

    m_controller->AppStateSender.RequestLevelStartError(reason, *m_windows);
    DailyChallengeAnalytics::DailyChallengeNoContent(reason);
}

void DailyChallengeCalendarPlayButton::ShowLoadingAnimation()
{
    constexpr double FadeDuration = 0.3, PopoverDelay = 1;
    constexpr float PopoverOffset = 16;
    m_motion.Complete();
    m_ring->Owner().SetActive(true);
    m_popover->Owner().SetActive(true);
    const float place = m_popover->Place().AnchoredPosition().Y;
    m_popover->Place().SetAnchoredPosition({0, place - PopoverOffset});
    const engine::Sequence motion(*this);
    motion.Join(engine::Tween::Fade(m_ring, 1, FadeDuration));
    motion.Insert(PopoverDelay, engine::Tween::Fade(m_popover, 1, FadeDuration));
    motion.Insert(PopoverDelay, engine::Tween::MoveAnchoredY(m_popover, place, FadeDuration));
    motion.RealTime();
    m_motion = motion;
}

void DailyChallengeCalendarPlayButton::HideLoadingAnimation(bool isAnimated)
{
    if (m_waiting.empty()) return;

    m_waiting.End();
    m_waiting.clear();
    constexpr double FadeDuration = 0.3;
    m_motion.Complete();
    const engine::Sequence motion(*this);
    motion.Join(engine::Tween::Fade(m_ring, 0, FadeDuration));
    motion.Join(engine::Tween::Fade(m_popover, 0, FadeDuration));
    motion.Call(
        [this]
        {
            m_ring->Owner().SetActive(false);
            m_popover->Owner().SetActive(false);
        });
    m_motion = motion;
    if (!isAnimated) m_motion.Complete();
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCalendarPlayButton>;
