/*
 * Passes opacity and touch blocking down the tree while the painting order is collected. Whether
 * controls react is found the other way, by climbing from an object through its parents. Changing
 * that therefore has to tell the controls below to update their state.
 */
#include "engine/canvas/CanvasGroup.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/PaintOrder.h"
#include "engine/canvas/Selectable.h"

namespace engine
{

void CanvasGroup::SetOpacity(float opacity)
{
    if (opacity == m_opacity) return;

    m_opacity = opacity;
    GetHost().MarkPictureChanged();
}

void CanvasGroup::SetIsInteractable(bool isInteractable)
{
    if (isInteractable == m_isInteractable) return;

    m_isInteractable = isInteractable;
    for (Selectable* control : Owner().FindAllBelow<Selectable>())
        control->UpdateState();
}

void CanvasGroup::SetBlocksTouches(bool blocksTouches)
{
    m_blocksTouches = blocksTouches;
}

void CanvasGroup::JoinPainting(PaintWalk& walk)
{
    if (!IsEnabled()) return;
    // A group of 0.5 inside another of 0.5 gives 0.25, or 0.5 if it ignores its parents.
    walk.Opacity = m_opacity * (m_ignoresParents ? 1 : walk.Opacity);
    walk.BlocksTouches = m_blocksTouches && (m_ignoresParents || walk.BlocksTouches);
}

bool IsInteractable(const Object& object)
{
    for (const Object* above = &object; above; above = above->Parent())
        if (const auto* group = above->Find<CanvasGroup>(); group && group->IsEnabled())
        {
            // Asked before IgnoresParents: a group that ignores those above can still refuse for
            // itself.
            if (!group->IsInteractable()) return false;
            if (group->IgnoresParents()) return true;
        }
    return true;
}

template struct Registered<CanvasGroup>;

} // namespace engine
