#pragma once

#include "engine/canvas/Text.h"

namespace modules::event_preparation
{

/// Makes a button as wide as its word needs.
class EventPreparationPromoWidgetButton final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Label", &EventPreparationPromoWidgetButton::m_label);
        type("MinWidth", &EventPreparationPromoWidgetButton::m_minWidth);
        type("MaxWidth", &EventPreparationPromoWidgetButton::m_maxWidth);
        type("TextOffset", &EventPreparationPromoWidgetButton::m_textOffset);
    }

    /// The size that the button has then.
    engine::Vector2 Configure(const std::string& text);

private:
    engine::ObjectRef<engine::Text> m_label;
    float m_minWidth = 48;
    float m_maxWidth = 108;
    float m_textOffset = 8; ///< at both sides
};

} // namespace modules::event_preparation
