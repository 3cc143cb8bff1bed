#include "ui/layout/RectTransformDimensionsChangeObserver.h"

#include "engine/Placement.h"
#include "engine/Type.h"

namespace ui
{

namespace
{

/// Whether it was, apart from rounding.
bool TakeChange(float& previous, float now)
{
    if (std::abs(now - previous) <= 0.000001f * std::max(std::abs(now), std::abs(previous))) return false;

    previous = now;
    return true;
}

} // namespace

void RectTransformDimensionsChangeObserver::OnSizeChanged()
{
    const engine::Vector2 size = Place().Size();
    if (m_checkWidth && TakeChange(m_previous.X, size.X)) WidthChanged.Raise(size.X);
    if (m_checkHeight && TakeChange(m_previous.Y, size.Y)) HeightChanged.Raise(size.Y);
}

} // namespace ui

template struct engine::Registered<ui::RectTransformDimensionsChangeObserver>;
