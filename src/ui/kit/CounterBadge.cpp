/*
 * Fits a badge to its text and hides it without any, never narrower than high: height 20 and text
 * 7 wide give 20, not 15.
 */
#include "ui/kit/CounterBadge.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace ui
{

void CounterBadge::SetText(const std::string& text)
{
    constexpr float RoomAround = 8; // on both sides together
    m_counter->SetText(text);
    Owner().SetActive(!text.empty());
    const float width = m_counter->PreferredSize().X + RoomAround;
    Place().SetSize(engine::Axis::Horizontal, std::max(width, Place().Size().Y));
}

} // namespace ui

template struct engine::Registered<ui::CounterBadge>;
