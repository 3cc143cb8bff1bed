#pragma once

#include "engine/canvas/Text.h"

namespace modules::holidays
{

/// Makes a button as wide as its word needs.
class HolidayPromoWidgetButton final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Label", &HolidayPromoWidgetButton::m_label);
        type("MinWidth", &HolidayPromoWidgetButton::m_minWidth);
        type("MaxWidth", &HolidayPromoWidgetButton::m_maxWidth);
        type("TextOffset", &HolidayPromoWidgetButton::m_textOffset);
    }

    /// The size that the button has then.
    engine::Vector2 Configure(const std::string& text);

private:
    engine::ObjectRef<engine::Text> m_label;
    float m_minWidth = 48;
    float m_maxWidth = 108;
    float m_textOffset = 8; ///< at both sides
};

} // namespace modules::holidays
