/*
 * Holds the images of the ring and two pairs of colours, bound to names in Describe, for Show to
 * pick from.
 */
#pragma once

#include "ui/controls/ProgressRing.h"

#include "engine/canvas/Image.h"

namespace modules::daily_challenge
{

/// Round a day that is begun. On the chosen day it has other colours.
class DailyChallengeCalendarDayProgressBar final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("ImageProgressBarBack", &DailyChallengeCalendarDayProgressBar::m_back);
        type("ProgressBarGraphics", &DailyChallengeCalendarDayProgressBar::m_graphics);
        type("BackDefault", &DailyChallengeCalendarDayProgressBar::m_backDefault);
        type("BackSelected", &DailyChallengeCalendarDayProgressBar::m_backSelected);
        type("Default", &DailyChallengeCalendarDayProgressBar::m_default);
        type("Selected", &DailyChallengeCalendarDayProgressBar::m_selected);
    }

    // Show only switches the ring on. The day that holds it switches it off once the day is no
    // longer begun.
    void Show(float progress, bool isSelected);

private:
    engine::ObjectRef<engine::Image> m_back;
    std::vector<engine::ObjectRef<engine::Image>> m_graphics;
    // One pair is for m_back, the other is shared by all of m_graphics.
    engine::Colour m_backDefault, m_backSelected, m_default, m_selected;
};

} // namespace modules::daily_challenge
