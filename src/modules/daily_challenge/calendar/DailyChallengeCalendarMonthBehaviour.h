#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/Text.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarDayStarBehaviour.h"
#include "modules/daily_challenge/calendar/DailyChallengeCupImage.h"

namespace modules::daily_challenge
{

/// A month: its picture, how many of its days are won, and the days themselves, of which one is chosen.
class DailyChallengeCalendarMonthBehaviour final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Sheet", &DailyChallengeCalendarMonthBehaviour::m_sheet);
        type("Picture", &DailyChallengeCalendarMonthBehaviour::m_picture);
        type("Title", &DailyChallengeCalendarMonthBehaviour::m_title);
        type("Progress", &DailyChallengeCalendarMonthBehaviour::m_progress);
        type("WeekDays", &DailyChallengeCalendarMonthBehaviour::m_weekDays);
        type("Days", &DailyChallengeCalendarMonthBehaviour::m_daysGrid);
        type("Marker", &DailyChallengeCalendarMonthBehaviour::m_marker);
        type("Cup", &DailyChallengeCalendarMonthBehaviour::m_cup);
        type("CupLight", &DailyChallengeCalendarMonthBehaviour::m_cupLight);
        type("LockedCup", &DailyChallengeCalendarMonthBehaviour::m_lockedCup);
        type("UnlockedCup", &DailyChallengeCalendarMonthBehaviour::m_unlockedCup);
    }

    /// The week begins with `firstDayOfWeek`, 0 for Sunday. Chosen is the day that was won just now, if it is
    /// one of this month, or else what the player will want to play next.
    void SetData(const DailyChallengeCalendarMonthData& month, int firstDayOfWeek,
        std::optional<engine::DateTime> wonDay);
    const DailyChallengeCalendarMonthData& Data() const { return m_data; }
    engine::DateTime SelectedDay() const;

    /// What is seen of it, drawn 343 wide.
    engine::Object& Sheet() const { return *m_sheet; }
    DailyChallengeCalendarDayStarBehaviour* DayAt(engine::DateTime date) const;
    /// One of those that `Data` lists, when the month is won.
    void PulseDay(std::size_t index, double seconds) const { m_days[index]->ShowWinAnimation(seconds); }

    /// Its picture is in memory only while it is required. A hidden one is somewhere else.
    void ShowCup(bool isRequired, bool isHidden);
    DailyChallengeCupImage& CupImage() const { return *m_cup; }
    engine::Rect CupInWorld() const { return WorldRectOf(m_cup->Place()); }

protected:
    void OnCreated() override;

private:
    void ShowWeekDays(int firstDayOfWeek);
    void ShowDays(std::optional<engine::DateTime> wonDay);
    void MakeDays();
    const DailyChallengeCalendarDayData* DayToSelect(std::optional<engine::DateTime> wonDay) const;
    void SelectDay(DailyChallengeCalendarDayStarBehaviour& day);

    engine::ObjectRef<engine::Object> m_sheet;
    engine::ObjectRef<engine::Image> m_picture;
    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<engine::Text> m_progress;
    std::vector<engine::ObjectRef<engine::Text>> m_weekDays;
    engine::ObjectRef<engine::GridLayout> m_daysGrid;
    engine::ObjectRef<engine::Image> m_marker;
    engine::ObjectRef<DailyChallengeCupImage> m_cup;
    engine::ObjectRef<engine::Image> m_cupLight;
    engine::Colour m_lockedCup, m_unlockedCup;

    DailyChallengeCalendarMonthData m_data;
    std::vector<engine::ObjectRef<DailyChallengeCalendarDayStarBehaviour>> m_days;
    engine::ObjectRef<DailyChallengeCalendarDayStarBehaviour> m_selectedDay;
    engine::Subscriptions m_chosen;
    engine::Subscription m_cupStateChanged;
};

} // namespace modules::daily_challenge
