#include "engine/canvas/Canvas.h"

#include "engine/Host.h"
#include "engine/Type.h"

namespace engine
{

void Sorting::SetOrder(int order)
{
    if (order == m_order) return;

    m_order = order;
    GetHost().MarkPictureChanged();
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
