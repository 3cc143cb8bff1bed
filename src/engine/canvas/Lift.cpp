#include "engine/canvas/Lift.h"

#include "engine/Host.h"
#include "engine/canvas/PaintOrder.h"

namespace engine
{

void Lift::Set(Object& object, int orders)
{
    auto* lift = object.Find<Lift>();
    if (!lift) lift = &object.Add<Lift>();
    lift->m_orders = orders;
    object.GetHost().MarkPictureChanged();
}

void Lift::JoinPainting(PaintWalk& walk)
{
    walk.Lift = m_orders;
}

} // namespace engine
