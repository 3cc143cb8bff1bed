#include "engine/canvas/CanvasGroup.h"

#include "engine/Host.h"
#include "engine/Type.h"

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
    GetHost().MarkPictureChanged();
}

void CanvasGroup::SetBlocksTouches(bool blocksTouches)
{
    m_blocksTouches = blocksTouches;
}

bool IsInteractable(const Object& object)
{
    for (const Object* above = &object; above; above = above->Parent())
        if (const auto* group = above->Find<CanvasGroup>(); group && group->IsEnabled())
        {
            if (!group->IsInteractable()) return false;
            if (group->IgnoresParents()) return true;
        }
    return true;
}

template struct Registered<CanvasGroup>;

} // namespace engine
