/*
 * Puts order numbers into the walk that collects what is painted, and marks the picture as changed
 * when a setter really alters something.
 */
#include "engine/canvas/Canvas.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/PaintOrder.h"

namespace engine
{

void Sorting::SetOrder(int order)
{
    if (order == m_order) return;

    m_order = order;
    GetHost().MarkPictureChanged();
}

void Sorting::JoinPainting(PaintWalk& walk)
{
    if (IsEnabled()) walk.Order = m_order;
}

void Canvas::JoinPainting(PaintWalk& walk)
{
    if (!IsEnabled()) return;
    // The first canvas on a walk sets its order in any case, a nested one only if it overrides. So
    // the flag is tested before it is set.
    if (m_overridesSorting || !walk.IsOnCanvas) Sorting::JoinPainting(walk);
    walk.IsOnCanvas = true;
}

void Canvas::SetOverridesSorting(bool overrides)
{
    if (overrides == m_overridesSorting) return;

    m_overridesSorting = overrides;
    GetHost().MarkPictureChanged();
}

template struct Registered<Sorting>;
template struct Registered<Canvas>;

} // namespace engine
