#include "modules/daily_challenge/calendar/DailyChallengeScrollController.h"

#include "engine/Type.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarPlaces.h"

namespace modules::daily_challenge
{

void DailyChallengeScrollController::SetData(std::vector<DailyChallengeCalendarMonthData> months,
    int firstDayOfWeek, int index, std::optional<engine::DateTime> wonDay)
{
    m_jump.Complete();
    m_months = std::move(months);
    m_firstDayOfWeek = firstDayOfWeek;
    m_index = std::clamp(index, 0, std::max(GetCount() - 1, 0));
    ShowPages(wonDay);
    ShowSurroundings(0);
}

void DailyChallengeScrollController::Refresh(std::vector<DailyChallengeCalendarMonthData> months)
{
    if (m_months.empty()) return;

    m_months = std::move(months);
    List().Refresh();
}

void DailyChallengeScrollController::Release()
{
    m_jump.Kill();
    List().Release();
    m_months.clear();
}

/// The same month stays in view, and the same day chosen.
void DailyChallengeScrollController::OnSizeChanged()
{
    m_jump.Complete();
    if (const auto* month = CurrentMonth()) ShowPages(month->SelectedDay());
}

void DailyChallengeScrollController::ShowPages(std::optional<engine::DateTime> chosenDay)
{
    if (m_months.empty()) return;

    m_chosenDay = chosenDay;
    const float last = float(GetCount() - 1);
    List().UpdateScroll(*this, last == 0 ? 0 : float(m_index) / last);
    m_chosenDay.reset();
}

void DailyChallengeScrollController::FillItem(engine::Object& row, int index)
{
    auto& month = *row.Find<DailyChallengeCalendarMonthBehaviour>();
    Owner().FindAbove<DailyChallengeCalendarPlaces>()->PutSheet(month.Sheet());
    month.SetData(m_months[std::size_t(index)], m_firstDayOfWeek, m_chosenDay);
    ShowCup(month, index);
}

void DailyChallengeScrollController::WillRecycle(engine::Object& row)
{
    row.Find<DailyChallengeCalendarMonthBehaviour>()->ShowCup(false, false);
}

/// Only that of the page that is seen, or comes.
void DailyChallengeScrollController::ShowCup(DailyChallengeCalendarMonthBehaviour& month, int index)
{
    month.ShowCup(index == m_index, index == m_hiddenCup);
    if (index == m_index)
        m_toastRequest = month.CupImage().ToastRequest.Subscribe(
            [this](DailyChallengeCupImage::ToastType type) { ToastRequest.Raise(type); });
}

void DailyChallengeScrollController::HideCupOf(int index)
{
    m_hiddenCup = index;
    if (auto* month = CurrentMonth()) ShowCup(*month, m_index);
}

const DailyChallengeCalendarMonthData* DailyChallengeScrollController::Month() const
{
    return m_months.empty() ? nullptr : &m_months[std::size_t(m_index)];
}

DailyChallengeCalendarMonthBehaviour* DailyChallengeScrollController::MonthAt(int index) const
{
    const engine::Object* row = List().GetItem(index);
    return row ? row->Find<DailyChallengeCalendarMonthBehaviour>() : nullptr;
}

void DailyChallengeScrollController::Subscribe()
{
    // Covered in the middle of a drag, it would be left between two pages.
    if (!IsJumpActive() && !m_months.empty())
        List().SetPosition(List().PositionOf(m_index, ui::ListPlace::Start));
    m_subscriptions.Listen(
        m_previousButton->Clicked, [this] { MoveToPreviousSlide(CalendarMoving::arrow_tap); });
    m_subscriptions.Listen(m_nextButton->Clicked, [this] { MoveToNextSlide(CalendarMoving::arrow_tap); });
    m_subscriptions.Listen(
        List().Scroll().DragBegan, [this](const engine::Pointer&) { m_dragStart = List().Position(); });
    m_subscriptions.Listen(List().Scroll().DragEnded, [this](const engine::Pointer&) { OnDragEnded(); });
}

void DailyChallengeScrollController::Unsubscribe()
{
    m_subscriptions.clear();
}

void DailyChallengeScrollController::OnDragEnded()
{
    const float dragged = List().Position() - m_dragStart;
    if (dragged > 0)
        MoveToNextSlide(CalendarMoving::swipe);
    else if (dragged < 0)
        MoveToPreviousSlide(CalendarMoving::swipe);
}

void DailyChallengeScrollController::MoveTo(int index, CalendarMoving by)
{
    if (IsJumpActive() || m_months.empty()) return;

    constexpr double MovingDuration = 0.2;
    m_index = std::clamp(index, 0, GetCount() - 1);
    JumpBegan.Raise(by);
    if (auto* month = CurrentMonth()) ShowCup(*month, m_index);
    ShowSurroundings(MovingDuration);
    m_jump = List()
                 .MoveTo(m_index, ui::ListPlace::Start, MovingDuration, engine::Ease::Linear)
                 .OnKill(
                     [this]
                     {
                         if (IsAlive()) JumpCompleted.Raise();
                     });
}

/// An arrow only where a month follows, and more light behind one that is won.
void DailyChallengeScrollController::ShowSurroundings(double seconds)
{
    const auto showArrow = [seconds](engine::Button& button, bool leadsOn)
    {
        auto& group = *button.Owner().Find<engine::CanvasGroup>();
        group.SetBlocksTouches(leadsOn);
        engine::Tween::KillMoving(group);
        engine::Tween::Fade(group, leadsOn ? 1 : 0, seconds);
    };
    showArrow(*m_previousButton, m_index > 0);
    showArrow(*m_nextButton, m_index + 1 < GetCount());

    constexpr double FlareDuration = 0.2;
    const bool isWon = Month() && Month()->IsCompletedMonth;
    engine::Tween::KillMoving(m_flare);
    engine::Tween::Fade(m_flare, isWon ? 1 : 0.5f, FlareDuration, engine::Ease::InOutSine);
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeScrollController>;
