#pragma once

#include "engine/Tween.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"

namespace modules::holidays
{

/// A bar and what it says.
class HolidayWidgetProgress final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Group", &HolidayWidgetProgress::m_group);
        type("Text", &HolidayWidgetProgress::m_text);
        type("Bar", &HolidayWidgetProgress::m_bar);
        type("Filled", &HolidayWidgetProgress::m_filled);
    }

    engine::CanvasGroup& Group() const { return *m_group; }
    void Configure(int points, int target, const std::string& text);
    /// The text changes at the end.
    engine::Tween GetSetProgressSequence(int points, int target, double seconds, std::string text);

private:
    engine::Vector2 SizeAt(int points, int target) const;

    engine::ObjectRef<engine::CanvasGroup> m_group;
    engine::ObjectRef<engine::Text> m_text;
    engine::ObjectRef<engine::Object> m_bar;
    engine::ObjectRef<engine::Object> m_filled; ///< held by the bar's beginning
};

} // namespace modules::holidays
