#pragma once

#include "engine/Component.h"
#include "engine/Tinted.h"

namespace engine
{

/// Fades an object with all below it, and switches its touches.
class CanvasGroup final : public Component, public IOpacity
{
public:
    static void Describe(auto& type)
    {
        type("Opacity", &CanvasGroup::m_opacity);
        type("IsInteractable", &CanvasGroup::m_isInteractable);
        type("BlocksTouches", &CanvasGroup::m_blocksTouches);
        type("IgnoresParents", &CanvasGroup::m_ignoresParents);
    }

    /// Multiplied down the tree, and only clamped when drawn.
    float Opacity() const override { return m_opacity; }
    void SetOpacity(float opacity) override;

    /// Controls below don't react, yet they still take the touch.
    bool IsInteractable() const { return m_isInteractable; }
    void SetIsInteractable(bool isInteractable);
    /// Without it touches fall through to what lies behind.
    bool BlocksTouches() const { return m_blocksTouches; }
    void SetBlocksTouches(bool blocksTouches);
    bool IgnoresParents() const { return m_ignoresParents; }

    void JoinPainting(PaintWalk& walk) override;

private:
    float m_opacity = 1;
    bool m_isInteractable = true;
    bool m_blocksTouches = true;
    bool m_ignoresParents = false;
};

/// Whether all groups above let this object react.
bool IsInteractable(const Object& object);

} // namespace engine
