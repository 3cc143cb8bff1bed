#pragma once

#include "engine/Tween.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"

namespace modules::event_preparation
{

/// A bar and what it says.
class EventPreparationWidgetProgress final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Group", &EventPreparationWidgetProgress::m_group);
        type("Text", &EventPreparationWidgetProgress::m_text);
        type("Bar", &EventPreparationWidgetProgress::m_bar);
        type("Filled", &EventPreparationWidgetProgress::m_filled);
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

} // namespace modules::event_preparation
