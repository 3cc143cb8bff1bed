#pragma once

#include "engine/canvas/Image.h"

namespace ui
{

enum class ButtonRounding
{
    None = 0,
    Top = 1,
    Bottom = 2,
    Around = 3,
};

/// The background of a row that joins others: round where its group ends.
class VellRoundedUiElement final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Background", &VellRoundedUiElement::m_spriteBackground);
        type("NextSeparator", &VellRoundedUiElement::m_nextSeparator);
        type("Rounding", &VellRoundedUiElement::m_rounding);
    }

    ButtonRounding Rounding() const { return m_rounding; }
    void SetRounding(ButtonRounding rounding);

protected:
    void OnCreated() override { SetRounding(m_rounding); }

private:
    engine::ObjectRef<engine::Image> m_spriteBackground;
    /// The line below it, unless it is the last one.
    engine::ObjectRef<engine::Object> m_nextSeparator;
    ButtonRounding m_rounding = ButtonRounding::None;
};

} // namespace ui
