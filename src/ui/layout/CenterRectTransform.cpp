/*
 * Moves its object vertically, late in the frame, into the middle of the gap between two borders.
 * The horizontal position stays as it is, and without both borders nothing moves.
 */
#include "ui/layout/CenterRectTransform.h"

#include "engine/Type.h"

namespace ui
{

void CenterRectTransform::OnLateFrame()
{
    if (!m_topBorder || !m_bottomBorder) return;

    // In the parent's own coordinates, as the borders lie there.
    const auto edge = [](const engine::Object& border, bool isTop)
    {
        const engine::Placement& place = border.Place();
        const engine::Rect rect = place.OwnRect();
        return place.LocalPosition().Y + (isTop ? rect.Y : rect.Y + rect.Height);
    };
    // Facing edges at 300 and -100 give 100; an object at 40 then moves up by 60.
    const float middle = (edge(*m_topBorder, true) + edge(*m_bottomBorder, false)) / 2;
    const float distance = middle - Place().LocalPosition().Y;
    if (std::abs(distance) < 0.01f) return;

    Place().SetAnchoredPosition(Place().AnchoredPosition() + engine::Vector2{0, distance});
}

} // namespace ui

template struct engine::Registered<ui::CenterRectTransform>;
