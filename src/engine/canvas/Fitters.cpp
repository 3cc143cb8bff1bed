/*
 * Two controllers that size their own object: one from the wishes of its content, the other from a
 * ratio of width to height. Both run when a layout is arranged; the ratio fitter also runs when
 * its object's size changes, so a flag keeps it from entering itself.
 */
#include "engine/canvas/Fitters.h"

#include "engine/Host.h"
#include "engine/Type.h"

namespace engine
{

void SizeFitter::SetWidth(FitMode mode)
{
    m_width = mode;
    MarkLayoutDirty(Owner());
}

void SizeFitter::Arrange(Axis axis)
{
    const FitMode mode = axis == Axis::Horizontal ? m_width : m_height;
    if (mode == FitMode::Unconstrained) return;
    Place().SetSize(
        axis, mode == FitMode::MinSize ? MinSizeOf(Owner(), axis) : PreferredSizeOf(Owner(), axis));
}

void AspectRatioFitter::SetRatio(float ratio)
{
    m_ratio = ratio;
    Fit();
}

void AspectRatioFitter::Fit()
{
    // The ratio is tested first: the other way round, a ratio of 0 would leave the flag set and
    // block later calls.
    if (m_ratio <= 0 || std::exchange(m_isFitting, true)) return;

    Placement& place = Place();
    switch (m_mode)
    {
    case AspectMode::WidthControlsHeight:
        place.SetSize(Axis::Vertical, place.Size().X / m_ratio);
        break;
    case AspectMode::HeightControlsWidth:
        place.SetSize(Axis::Horizontal, place.Size().Y * m_ratio);
        break;
    case AspectMode::FitInParent:
    case AspectMode::EnvelopeParent:
        if (const Object* parent = Owner().Parent())
        {
            const Vector2 room = parent->Place().Size();
            // Room 200 by 100 with ratio 1 gives 100 by 100 when fitted and 200 by 200 when
            // enveloping.
            const bool isWidthBound = (room.X < room.Y * m_ratio) == (m_mode == AspectMode::FitInParent);
            const Vector2 size =
                isWidthBound ? Vector2{room.X, room.X / m_ratio} : Vector2{room.Y * m_ratio, room.Y};
            place.SetAnchors({0, 0}, {1, 1}); // grows with its parent, and so hears of it
            place.SetAnchoredPosition({});
            place.SetSizeDelta(size - room);
        }
        break;
    }
    m_isFitting = false;
}

template struct Registered<SizeFitter>;
template struct Registered<AspectRatioFitter>;

} // namespace engine
