#pragma once

#include "engine/Component.h"
#include "engine/Placement.h"

namespace engine
{

/// A place on the board that can be touched, wherever nothing of a canvas lies over it. It is as large as its
/// object, and larger by a margin.
class TouchBox : public Component
{
public:
    static void Describe(auto& type) { type("Margin", &TouchBox::m_margin); }

    void SetMargin(Vector2 margin) { m_margin = margin; }
    bool Contains(Vector2 world) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Vector2 m_margin;
};

} // namespace engine
