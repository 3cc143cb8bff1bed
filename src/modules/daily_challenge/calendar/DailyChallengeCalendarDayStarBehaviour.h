#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "modules/daily_challenge/DailyChallengeCalendarMonthData.h"
#include "modules/daily_challenge/DailyChallengeUtils.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarDayProgressBar.h"

namespace modules::daily_challenge
{

/// A day of the calendar: its number, a ring while it is begun, a star when it is won.
class DailyChallengeCalendarDayStarBehaviour final : public engine::Component, public engine::IRecoloured
{
public:
    static void Describe(auto& type)
    {
        type("Content", &DailyChallengeCalendarDayStarBehaviour::m_content);
        type("Done", &DailyChallengeCalendarDayStarBehaviour::m_done);
        type("Star", &DailyChallengeCalendarDayStarBehaviour::m_star);
        type("Figures", &DailyChallengeCalendarDayStarBehaviour::m_figures);
        type("SelectedColour", &DailyChallengeCalendarDayStarBehaviour::m_selectedColour);
        type("LockedColour", &DailyChallengeCalendarDayStarBehaviour::m_lockedColour);
        type("UnlockedColour", &DailyChallengeCalendarDayStarBehaviour::m_unlockedColour);
    }

    const DailyChallengeCalendarDayData& Data() const { return m_data; }
    /// Days after `today` can't be chosen.
    void SetData(const DailyChallengeCalendarDayData& data, engine::DateTime today);
    void SetIsSelected(bool isSelected);
    /// Something to fill a week with is neither seen nor touched.
    bool IsDay() const { return m_data.State == DailyChallengeDayState::Day; }
    /// What is seen of it; the marker of the chosen day lies there, behind everything else.
    engine::Object& Content() const { return *m_content; }
    engine::Rect CoinInWorld() const { return WorldRectOf(m_done->Place()); }
    /// Tapped, though it isn't chosen already.
    engine::Event<DailyChallengeCalendarDayStarBehaviour> Chosen;

    /// The month is won: the coin grows and its star lights up, and back.
    void ShowWinAnimation(double seconds);

    void OnRecoloured() override { UpdateState(); }

protected:
    void OnCreated() override;

private:
    void UpdateState();
    void ShowNumber(int number);
    void ShowPicture(bool isWanted);

    engine::ObjectRef<engine::Object> m_content;
    engine::ObjectRef<engine::Image> m_done;
    engine::ObjectRef<engine::Image> m_star;
    std::vector<engine::ObjectRef<engine::Image>> m_figures;
    engine::Colour m_selectedColour, m_lockedColour, m_unlockedColour;
    engine::ObjectRef<DailyChallengeCalendarDayProgressBar> m_ring; ///< made when it is needed first
    engine::ObjectRef<engine::Image> m_picture;                     ///< of the level, where the game has one
    engine::DateTime m_pictureDay;
    DailyChallengeCalendarDayData m_data;
    bool m_isLocked = false;
    bool m_isSelected = false;
    engine::Subscription m_clicked;
};

} // namespace modules::daily_challenge
