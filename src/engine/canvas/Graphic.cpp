/*
 * Changes to a graphic's look end in one request to the host for a new picture; equal colours ask
 * for nothing. When the paint walk comes by, enabled graphics and clip areas enter themselves in
 * it.
 */
#include "engine/canvas/Graphic.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/ClipArea.h"
#include "engine/canvas/PaintOrder.h"
#include "engine/canvas/TouchRaycaster.h"

namespace engine
{

void Graphic::SetColour(Colour colour)
{
    if (colour == m_colour) return;

    m_colour = colour;
    MarkDirty();
}

void Graphic::SetStateColour(Colour colour)
{
    if (colour == m_stateColour) return;

    m_stateColour = colour;
    MarkDirty();
}

void Graphic::SetMaterial(std::shared_ptr<engine::Material> material)
{
    m_material = std::move(material);
    MarkDirty();
}

bool Graphic::IsHitAt(Vector2 place) const
{
    return Place().OwnRect().Contains(place);
}

void Graphic::JoinPainting(PaintWalk& walk)
{
    if (IsEnabled()) walk.Add(*this);
}

void ClipArea::JoinPainting(PaintWalk& walk)
{
    if (IsEnabled()) walk.Clip(*this);
}

void TouchRaycaster::JoinPainting(PaintWalk& walk)
{
    // An enabled raycaster leaves the flag alone, so it can't undo what another one has cleared.
    if (!IsEnabled()) walk.BlocksTouches = false;
}

void Graphic::MarkDirty()
{
    GetHost().MarkPictureChanged();
}

template struct Registered<TouchArea>;
template struct Registered<ClipArea>;
template struct Registered<TouchRaycaster>;

} // namespace engine
