#include "ui/windows/UprightContent.h"

#include "engine/Type.h"

namespace ui
{

void UprightContent::SetRoomBelow(float room)
{
    m_roomBelow = room;
    Fit();
}

void UprightContent::Fit()
{
    if (!m_content) return;

    const engine::Vector2 room = Place().Size();
    const bool isUpright = room.Y >= room.X;
    engine::Placement& place = m_content->Place();
    place.SetAnchors({0.5f, 0.5f});
    place.SetSizeDelta(isUpright ? room : engine::Vector2{room.Y, room.X});
    const float below = isUpright ? 0 : m_roomBelow;
    place.SetAnchoredPosition({0, below / 2});
    place.SetScale(isUpright ? 1 : (room.Y - below) / room.X);
}

} // namespace ui

template struct engine::Registered<ui::UprightContent>;
