#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Text.h"

namespace ui
{

/// A short text on a badge that is never narrower than high. A new one slides in while the old one leaves.
class SlidingBadge final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Shown", &SlidingBadge::m_shown);
        type("Leaving", &SlidingBadge::m_leaving);
    }

    void SetText(const std::string& text);
    void Slide(const std::string& text, bool moveUp);
    void SetTextColour(engine::Colour colour);

private:
    float WidthFor(const engine::Text& text) const;

    engine::ObjectRef<engine::Text> m_shown;
    engine::ObjectRef<engine::Text> m_leaving;
    engine::Tween m_sliding;
};

} // namespace ui
