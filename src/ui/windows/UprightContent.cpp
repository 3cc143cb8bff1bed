#include "ui/windows/UprightContent.h"

#include "engine/Host.h"
#include "engine/Screen.h"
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

    const auto& screen = GetHost().State<engine::Screen>();
    const engine::Vector2 room = Place().Size(), upright = screen.Model().ReferenceSize;
    const bool isUpright = !screen.IsLandscape();
    engine::Placement& place = m_content->Place();
    place.SetAnchors({0.5f, 0.5f});
    place.SetSizeDelta(isUpright ? engine::Vector2{std::min(room.X, upright.X), room.Y} : upright);
    const float below = isUpright ? 0 : m_roomBelow;
    place.SetAnchoredPosition({0, below / 2});
    place.SetScale(isUpright ? 1 : (room.Y - below) / upright.Y);
}

} // namespace ui

template struct engine::Registered<ui::UprightContent>;
