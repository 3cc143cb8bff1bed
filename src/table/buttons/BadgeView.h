#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Text.h"

namespace table
{

/// Counts the undos that are left, or says how many a video brings.
class BadgeView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Group", &BadgeView::m_group);
        type("Background", &BadgeView::m_background);
        type("Counter", &BadgeView::m_counter);
        type("BackgroundEnabledColour", &BadgeView::m_backgroundEnabledColour);
        type("BackgroundDisabledColour", &BadgeView::m_backgroundDisabledColour);
        type("CounterEnabledColour", &BadgeView::m_counterEnabledColour);
        type("CounterDisabledColour", &BadgeView::m_counterDisabledColour);
    }

    void Show(bool isShown);
    void Enable(bool isEnabled);
    void SetCounts(int left, int rewarded);

private:
    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Graphic> m_background;
    engine::ObjectRef<engine::Text> m_counter;
    engine::Colour m_backgroundEnabledColour;
    engine::Colour m_backgroundDisabledColour;
    engine::Colour m_counterEnabledColour;
    engine::Colour m_counterDisabledColour;
};

} // namespace table
