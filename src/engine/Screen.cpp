/*
 * Works out the size, scale and safe area of the picture from the device and the way it is held.
 * m_held is how the device was last turned and m_orientation how the picture is shown; they differ
 * while the held one isn't allowed. Update takes the size from the device, whereas Resize sets a
 * window size that lasts until the next Update.
 */
#include "engine/Screen.h"

namespace engine
{

namespace
{

bool IsOnItsSide(Orientation orientation)
{
    return orientation == Orientation::LandscapeLeft || orientation == Orientation::LandscapeRight;
}

} // namespace

void Screen::SetModel(Device device)
{
    m_device = std::move(device);
    Update();
}

bool Screen::IsAllowed(Orientation orientation) const
{
    return std::ranges::find(m_allowed, orientation) != m_allowed.end();
}

void Screen::Turn(Orientation orientation)
{
    m_held = orientation;
    if (IsAllowed(orientation)) Show(orientation);
}

void Screen::AllowTurnsTo(std::vector<Orientation> orientations)
{
    m_allowed = std::move(orientations);
    if (m_allowed.empty()) return;

    const bool mayLieOnSide = std::ranges::any_of(m_allowed, IsOnItsSide);
    // IsLandscape depends on this flag, so the scale can change while the size stays the same, and
    // listeners must hear of that too.
    const bool isSeenAnew = std::exchange(m_mayLieOnSide, mayLieOnSide) != mayLieOnSide;
    const Orientation wanted = IsAllowed(m_held)          ? m_held
                               : IsAllowed(m_orientation) ? m_orientation
                                                          : m_allowed.front();
    if (wanted != m_orientation)
        Show(wanted);
    else if (isSeenAnew)
        Changed.Raise();
}

void Screen::Show(Orientation orientation)
{
    m_orientation = orientation;
    Update();
}

void Screen::Update()
{
    const Vector2 upright = m_device.Size;
    m_size = IsOnItsSide(m_orientation) ? Vector2{upright.Y, upright.X} : upright;
    Changed.Raise();
}

void Screen::Resize(Vector2 size)
{
    if (size.X < 1 || size.Y < 1) return; // minimised: nothing could be placed any more

    m_size = size;
    Changed.Raise();
}

float Screen::ScaleFor(Vector2 uprightSize) const
{
    const Vector2 size = IsLandscape() ? Vector2{uprightSize.Y, uprightSize.X} : uprightSize;
    // For 375 x 667 on a 1334 x 750 screen this gives 2, but about 1.12 if the screen mayn't lie
    // on its side.
    return std::min(m_size.X / size.X, m_size.Y / size.Y);
}

Rect Screen::SafeArea() const
{
    const float top = m_device.TopInset, bottom = m_device.BottomInset;
    switch (m_orientation)
    {
    case Orientation::Portrait:
        return {0, bottom, m_size.X, m_size.Y - top - bottom};
    case Orientation::PortraitUpsideDown:
        // The device's upper end is now at the lower edge.
        return {0, top, m_size.X, m_size.Y - top - bottom};
    case Orientation::LandscapeLeft:
        // The top inset is kept free on both sides, so the area stays centred across the width.
        return {top, bottom, m_size.X - 2 * top, m_size.Y - bottom};
    case Orientation::LandscapeRight:
        return {top, bottom, m_size.X - 2 * top, m_size.Y - bottom};
    }
    return {};
}

} // namespace engine
