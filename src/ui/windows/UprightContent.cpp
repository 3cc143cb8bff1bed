#include "ui/windows/UprightContent.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"

namespace ui
{

namespace
{

struct CoveredBelow
{
    float Room = 0;
    engine::Event<CoveredBelow> Changed;

    void Set(float room)
    {
        if (std::exchange(Room, room) != room) Changed.Raise();
    }
};

} // namespace

void UprightContent::OnCreated()
{
    m_coveredChanged = GetHost().State<CoveredBelow>().Changed.Subscribe([this] { Fit(); });
    Fit();
}

void UprightContent::SetCoveredBelow(float room)
{
    engine::Host::Current().State<CoveredBelow>().Set(room);
}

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
    const engine::Vector2 size = isUpright ? engine::Vector2{std::min(room.X, upright.X), room.Y} : upright;
    const float covered = GetHost().State<CoveredBelow>().Room;
    const float below = isUpright ? covered : std::max(m_roomBelow, covered);
    engine::Placement& place = m_content->Place();
    place.SetAnchors({0.5f, 0.5f});
    place.SetSizeDelta(size);
    place.SetAnchoredPosition({0, below / 2});
    place.SetScale(size.Y > 0 ? (room.Y - below) / size.Y : 1);
}

} // namespace ui

template struct engine::Registered<ui::UprightContent>;
