#include "ui/windows/UprightContent.h"

#include "engine/Type.h"

namespace ui
{

void UprightContent::Fit()
{
    if (!m_content) return;

    const engine::Vector2 room = Place().Size();
    const bool isUpright = room.Y >= room.X;
    engine::Placement& place = m_content->Place();
    place.SetAnchors({0.5f, 0.5f});
    place.SetSizeDelta(isUpright ? room : engine::Vector2{room.Y, room.X});
    place.SetScale(isUpright ? 1 : room.Y / room.X);
}

} // namespace ui

template struct engine::Registered<ui::UprightContent>;
