/*
 * Fills a calendar sheet for one month and keeps track of its chosen day. SetData stores the
 * month, then writes the headings, reuses one set of day cells and picks a day to choose. A tap on
 * a cell comes back through its Chosen event to SelectDay, the same step that the first choice
 * takes. ShowCup reads the stored month, so it belongs after SetData.
 */
#include "modules/daily_challenge/calendar/DailyChallengeCalendarMonthBehaviour.h"

#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"
#include "localization/LocalizationController.h"
#include "localization/TextOf.h"
#include "modules/daily_challenge/DailyChallengeTexts.h"
#include "modules/daily_challenge/DailyChallengeUtils.h"
#include "sound/PlaybackController.h"

namespace modules::daily_challenge
{

namespace
{

constexpr int DaysPerWeek = 7;

} // namespace

void DailyChallengeCalendarMonthBehaviour::OnCreated()
{
    m_cupStateChanged = m_cup->CupImageStateChanged.Subscribe(
        [this](bool isShown)
        {
            constexpr double FadeDuration = 0.2;
            // Ends a fade still under way, so that two don't pull at the same light.
            engine::Tween::KillMoving(m_cupLight);
            engine::Tween::Fade(m_cupLight, isShown ? 1 : 0, FadeDuration);
        });
}

void DailyChallengeCalendarMonthBehaviour::ShowCup(bool isRequired, bool isHidden)
{
    // Hiding doesn't touch the sprite; only isRequired decides whether it is loaded or cleared.
    m_cup->Owner().SetActive(isRequired && !isHidden);
    m_cup->SetColor(m_data.IsCompletedMonth && m_data.IsAwardReceived ? m_unlockedCup : m_lockedCup);
    if (isRequired)
        m_cup->LoadCupSprite(m_data.Month);
    else
        m_cup->ClearCupSprite();
}

void DailyChallengeCalendarMonthBehaviour::SetData(
    const DailyChallengeCalendarMonthData& month, int firstDayOfWeek, std::optional<engine::DateTime> wonDay)
{
    m_data = month;
    m_picture->SetSprite(engine::FindSprite(fmt::format("month_{:02}", month.Month.Calendar().Month)));
    m_title->SetText(MonthText(month.Month));
    ShowWeekDays(firstDayOfWeek);
    ShowDays(wonDay);

    const auto isWon = [](const DailyChallengeCalendarDayData& day) { return IsComplete(day.Progress); };
    // The total comes from the calendar, as the list of days can also hold entries that only fill
    // a week.
    m_progress->SetText(
        fmt::format("{}/{}", std::ranges::count_if(m_data.Days, isWon), DaysInMonth(month.Month)));
}

void DailyChallengeCalendarMonthBehaviour::ShowWeekDays(int firstDayOfWeek)
{
    const auto* texts = localization::LocalizationControllerBase::Instance();
    const bool isArabic = texts && texts->IsArabic(); // there the keys run backwards
    for (int i = 0; i < DaysPerWeek; ++i)
    {
        const int day = (firstDayOfWeek + i) % DaysPerWeek;
        // With firstDayOfWeek 1 the last column has day (1 + 6) % 7 = 0, so its key ends in 1, or
        // in 7 for Arabic.
        const std::string key = fmt::format("dc_short_{}", isArabic ? DaysPerWeek - day : day + 1);
        m_weekDays[std::size_t(i)]->SetText(localization::TextOf(key));
    }
}

void DailyChallengeCalendarMonthBehaviour::MakeDays()
{
    // At most six fillers stand before the first of a month, and a month has at most 31 days.
    constexpr int MostDays = 6 + 31;
    for (int i = 0; i < MostDays; ++i)
    {
        auto* day = engine::MakeFromTemplate("daily/calendar_day", m_daysGrid->Owner())
                        .Find<DailyChallengeCalendarDayStarBehaviour>();
        m_chosen.Listen(day->Chosen,
            [this, day]
            {
                sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
                SelectDay(*day);
                constexpr double FadeDuration = 0.2;
                // The marker jumps to the new cell at once, so it starts there transparent and
                // fades in. This and the sound go with taps only; ShowDays calls SelectDay
                // directly.
                m_marker->SetColour(engine::Colour(1, 1, 1, 0));
                engine::Tween::Fade(m_marker, 1, FadeDuration);
            });
        m_days.emplace_back(day);
    }
}

void DailyChallengeCalendarMonthBehaviour::ShowDays(std::optional<engine::DateTime> wonDay)
{
    if (m_days.empty()) MakeDays();

    constexpr float Width = 46, Height = 46, HeightOfSixRows = 38;
    // More than 35 entries need a sixth row. Six rows of 38 make 228, about the 230 of five rows
    // of 46.
    m_daysGrid->SetCellSize({Width, m_data.Days.size() > 5 * DaysPerWeek ? HeightOfSixRows : Height});
    const engine::DateTime today = Today();
    // Cells beyond the end of this month's list get default data, which clears what an earlier
    // month left in them.
    for (std::size_t i = 0; i < m_days.size(); ++i)
        m_days[i]->SetData(i < m_data.Days.size() ? m_data.Days[i] : DailyChallengeCalendarDayData(), today);

    // SetData has already cleared the choice in each cell, so SelectDay must not go back to the
    // old one.
    m_selectedDay = nullptr;
    // DayToSelect points into m_data.Days, and cells share its order, so the distance from the
    // start is the index of the cell.
    if (const auto* day = DayToSelect(wonDay)) SelectDay(*m_days[std::size_t(day - m_data.Days.data())]);
}

/// The last one that can be played and isn't won; where all are won, the last one.
const DailyChallengeCalendarDayData* DailyChallengeCalendarMonthBehaviour::DayToSelect(
    std::optional<engine::DateTime> wonDay) const
{
    // Searches from the back, so the latest fitting day wins, and passes over entries that are no
    // day.
    const auto find = [this](const auto& isRight) -> const DailyChallengeCalendarDayData*
    {
        const auto found = std::find_if(m_data.Days.rbegin(), m_data.Days.rend(),
            [&](const DailyChallengeCalendarDayData& day)
            { return day.State == DailyChallengeDayState::Day && isRight(day); });
        return found == m_data.Days.rend() ? nullptr : &*found;
    };
    // A won day from another month isn't found here, and the usual choice below applies.
    if (wonDay)
        if (const auto* day = find([&](const auto& one) { return one.Date == wonDay->Date(); })) return day;

    const engine::DateTime today = Today();
    const bool wantsWon = m_data.IsCompletedAllAvailableDays;
    if (const auto* day =
            find([&](const auto& one) { return one.Date <= today && IsComplete(one.Progress) == wantsWon; }))
        return day;
    // Reached when no day up to today fits, as in a month that is wholly in the future: then the
    // first is chosen.
    return find([&](const auto& one) { return one.Date.Calendar().Day == 1; });
}

void DailyChallengeCalendarMonthBehaviour::SelectDay(DailyChallengeCalendarDayStarBehaviour& day)
{
    // The old day is released before the new one is set, so choosing the same day again still
    // leaves it chosen.
    if (m_selectedDay) m_selectedDay->SetIsSelected(false);
    m_selectedDay = day;
    day.SetIsSelected(true);

    m_marker->Owner().SetParent(day.Content(), engine::Keep::LocalPlace);
    m_marker->Owner().SetAsFirstSibling();
}

engine::DateTime DailyChallengeCalendarMonthBehaviour::SelectedDay() const
{
    // With no day chosen, the date of the month itself stands in.
    return m_selectedDay ? m_selectedDay->Data().Date : m_data.Month;
}

DailyChallengeCalendarDayStarBehaviour* DailyChallengeCalendarMonthBehaviour::DayAt(
    engine::DateTime date) const
{
    // Compares whole dates, dropping the time of day from `date`. The result is null if no cell
    // shows that day.
    const auto day = std::ranges::find_if(
        m_days, [&](const auto& one) { return one->IsDay() && one->Data().Date == date.Date(); });
    return day == m_days.end() ? nullptr : day->Get();
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCalendarMonthBehaviour>;
