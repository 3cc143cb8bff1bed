#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarMonthBehaviour.h"
#include "ui/controls/RecycledListView.h"

namespace modules::daily_challenge
{

/// The months, a page each, on the list of its object. Finger and arrows turn one page at a time.
class DailyChallengeScrollController final : public engine::Component,
                                             public engine::ISizeChanged,
                                             public ui::IScrollerDataProvider
{
public:
    using CalendarMoving = DailyChallengeAnalytics::CalendarMoving;

    static void Describe(auto& type)
    {
        type("PreviousButton", &DailyChallengeScrollController::m_previousButton);
        type("NextButton", &DailyChallengeScrollController::m_nextButton);
        type("Flare", &DailyChallengeScrollController::m_flare);
    }

    /// Other months, or other things to show of them. `wonDay` is chosen once.
    void SetData(std::vector<DailyChallengeCalendarMonthData> months, int firstDayOfWeek, int index,
        std::optional<engine::DateTime> wonDay);
    /// The same months, with something new to show of them.
    void Refresh(std::vector<DailyChallengeCalendarMonthData> months);
    /// Lets go of all pictures.
    void Release();

    /// The page that is seen, or comes.
    int Index() const { return m_index; }
    const DailyChallengeCalendarMonthData* Month() const;
    /// Null when the list doesn't show that one.
    DailyChallengeCalendarMonthBehaviour* MonthAt(int index) const;
    DailyChallengeCalendarMonthBehaviour* CurrentMonth() const { return MonthAt(m_index); }

    /// The month's cup is somewhere else; -1 is none.
    void HideCupOf(int index);
    /// The cup that is seen can't be had.
    engine::Event<DailyChallengeScrollController, DailyChallengeCupImage::ToastType> ToastRequest;

    // While one page is turned, no other is. The last page is turned to itself.
    void MoveToNextSlide(CalendarMoving by) { MoveTo(m_index + 1, by); }
    void MoveToPreviousSlide(CalendarMoving by) { MoveTo(m_index - 1, by); }
    void MoveTo(int index, CalendarMoving by);
    bool IsJumpActive() const { return m_jump.IsActive(); }
    engine::Event<DailyChallengeScrollController, CalendarMoving> JumpBegan;
    engine::Event<DailyChallengeScrollController> JumpCompleted;

    void Subscribe();
    void Unsubscribe();

    int GetCount() const override { return int(m_months.size()); }
    float GetItemSize(int) const override { return Place().Size().X; }
    std::string GetItemReference(int) const override { return "daily/calendar_month"; }
    void FillItem(engine::Object& row, int index) override;
    void WillRecycle(engine::Object& row) override;

    void OnSizeChanged() override;

private:
    ui::RecycledListView& List() const { return *Owner().Find<ui::RecycledListView>(); }
    void ShowPages(std::optional<engine::DateTime> chosenDay);
    void OnDragEnded();
    void ShowCup(DailyChallengeCalendarMonthBehaviour& month, int index);
    void ShowSurroundings(double seconds);

    engine::ObjectRef<engine::Button> m_previousButton;
    engine::ObjectRef<engine::Button> m_nextButton;
    engine::ObjectRef<engine::CanvasGroup> m_flare;

    std::vector<DailyChallengeCalendarMonthData> m_months;
    int m_firstDayOfWeek = 0;
    int m_index = 0;
    int m_hiddenCup = -1;
    std::optional<engine::DateTime> m_chosenDay; ///< while pages are filled
    float m_dragStart = 0;
    engine::Tween m_jump;
    engine::Subscriptions m_subscriptions;
    engine::Subscription m_toastRequest;
};

} // namespace modules::daily_challenge
