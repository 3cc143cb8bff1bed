/*
 * Switches the ring on, tints its back and its graphics by whether the day is chosen, and hands
 * the progress to the ui::ProgressRing on the same object.
 */
#include "modules/daily_challenge/calendar/DailyChallengeCalendarDayProgressBar.h"

#include "engine/Type.h"

namespace modules::daily_challenge
{

void DailyChallengeCalendarDayProgressBar::Show(float progress, bool isSelected)
{
    Owner().SetActive(true);
    m_back->SetColour(isSelected ? m_backSelected : m_backDefault);
    for (const auto& graphic : m_graphics)
        graphic->SetColour(isSelected ? m_selected : m_default);
    Owner().Find<ui::ProgressRing>()->SetProgress(progress);
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCalendarDayProgressBar>;
