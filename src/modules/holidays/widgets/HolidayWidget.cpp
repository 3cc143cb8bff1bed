#include "modules/holidays/widgets/HolidayWidget.h"

#include "engine/Type.h"
#include "localization/TextOf.h"
#include "modules/holidays/PackagePicture.h"

namespace modules::holidays
{

using engine::Ease, engine::Tween;

void HolidayWidget::OnInitialized()
{
    IsNeedFocusForAnimation = true;
    HasAnimation = Event().Has(HolidayFlags::NeedWidgetAnimation);
    if (const auto data = Event().Packages.GetResourcesData())
        ShowPackagePicture(Event().Packages.OpenResources(), data->GiftPicture, m_giftBox);
}

void HolidayWidget::OnShown()
{
    using enum HolidayFlags;
    Holiday& event = Event();
    const SegmentBalance none, *segment = event.Segment();
    const auto count =
        event.Has(NeedWidgetAnimation) ? &HolidayWidgetData::BeforeLastWin : &HolidayWidgetData::Now;
    m_data = count(segment ? *segment : none, event.CurrentLevelIndex(), event.Has(IsWin));
    event.SetFlag(NeedWidgetAnimation, false);

    m_badge->SetActive(event.Has(NeedBadgeOnWidget));
    if (m_data.IsGiftWon) event.SetFlag(NeedBadgeOnWidget, true);

    ShowCompleted(
        event.Has(IsWidgetCompleted) && m_data.IsLastGift && (m_data.IsGiftWon || m_data.AreAllWon()));
    m_progress->Configure(m_data.Won, m_data.Levels, GetProgressText(m_data.Won, m_data.Levels));
}

void HolidayWidget::ShowCompleted(bool isCompleted)
{
    m_progress->Owner().SetActive(!isCompleted);
    m_giftBox->Owner().SetActive(!isCompleted);
    m_completed->Owner().SetActive(isCompleted);
    m_checkbox->Owner().SetActive(isCompleted);
}

std::string HolidayWidget::GetProgressText(int won, int levels) const
{
    return localization::FillText(
        TextOf("um_holiday_widget_description"), {std::to_string(won), std::to_string(levels)});
}

void HolidayWidget::LaunchAnimation(const ui::Action& onComplete)
{
    const bool hasAnimation = std::exchange(HasAnimation, false) && m_progress->Owner().IsActive();
    if (!hasAnimation) return HolidayWidgetBase::LaunchAnimation(onComplete);

    constexpr double FillDuration = 0.5; // seconds
    const int won = std::min(m_data.Won + 1, m_data.Levels);
    engine::Sequence motion(*this);
    motion.Append(m_progress->GetSetProgressSequence(
        won, m_data.Levels, FillDuration, GetProgressText(won, m_data.Levels)));
    if (m_data.IsGiftWon)
    {
        AddFlight(motion);
        if (m_data.IsLastGift)
            AddCompletion(motion);
        else
            AddNextGift(motion);
    }
    if (onComplete) motion.OnComplete(onComplete);
    m_motion = motion.RealTime();
}

/// In an arc, while it gets smaller.
void HolidayWidget::AddFlight(engine::Sequence& motion)
{
    constexpr double Start = 0.5, Duration = 0.45, Landing = Start + Duration, Swelling = 0.25;
    constexpr float Rise = 40, Swollen = 1.15f;

    const engine::Vector2 home = m_giftBox->Place().AnchoredPosition();
    const float target = m_giftBoxTarget->Place().Position().X;
    motion.Insert(Start, Tween::MoveX(m_giftBox, target, Duration, Ease::InOutSine));
    motion.Insert(Start, Tween::MoveAnchoredY(m_giftBox, home.Y + Rise, Duration / 2, Ease::OutSine));
    motion.Insert(Start + Duration / 2, Tween::MoveAnchoredY(m_giftBox, home.Y, Duration / 2, Ease::InSine));
    motion.Insert(Start, Tween::Scale(m_giftBox, 0, Duration, Ease::Linear));
    motion.Insert(Start, Tween::Fade(m_giftBox, 0, Duration, Ease::Linear));
    motion.Call(Landing,
        [this, home]
        {
            m_giftBox->Place().SetAnchoredPosition(home);
            m_badge->SetActive(true);
        });
    for (const auto& [start, scale] : {std::pair(Landing, Swollen), std::pair(Landing + Swelling, 1.f)})
        motion.Insert(start, Tween::Scale(m_giftBoxTarget, scale, Swelling, Ease::InOutQuad));
}

void HolidayWidget::AddCompletion(engine::Sequence& motion)
{
    constexpr double Start = 1, FadeOut = 0.25, FadeIn = 0.3;
    Event().SetFlag(HolidayFlags::IsWidgetCompleted, true);

    motion.Insert(Start, Tween::Fade(m_progress->Group(), 0, FadeOut, Ease::OutBack));
    motion.Call(Start + FadeOut,
        [this]
        {
            ShowCompleted(true);
            m_checkbox->Place().SetScale(0);
            for (const auto& group : {m_completed, m_checkbox})
                group->SetOpacity(0);
        });
    for (const auto& group : {m_completed, m_checkbox})
        motion.Insert(Start + FadeOut, Tween::Fade(group, 1, FadeIn, Ease::OutBack));
    motion.Insert(Start + FadeOut, Tween::Scale(m_checkbox, 1, FadeIn, Ease::OutBack));
}

void HolidayWidget::AddNextGift(engine::Sequence& motion)
{
    constexpr double Start = 1, Duration = 0.3;
    const int levels = m_data.LevelsAfterGift;
    motion.Insert(Start, m_progress->GetSetProgressSequence(0, levels, Duration, GetProgressText(0, levels)));
    motion.Insert(Start, Tween::Scale(m_giftBox, 1, Duration, Ease::OutBack));
    motion.Insert(Start, Tween::Fade(m_giftBox, 1, Duration, Ease::OutBack));
}

void HolidayWidget::Hide()
{
    m_motion.Complete();
    HolidayWidgetBase::Hide();
}

void HolidayWidget::ReportClick() const
{
    events_core::EventsCoreAnalytics::WidgetAction(
        Event().AnalyticsMeta(), "to_event", {{"progress", Event().CurrentLevelIndex()}});
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayWidget>;
