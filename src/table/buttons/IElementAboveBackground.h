#pragma once

#include "engine/Object.h"
#include "engine/canvas/Canvas.h"

namespace table
{

/// What a hint can lift above the layer that dims the rest of the table.
class IElementAboveBackground
{
public:
    virtual ~IElementAboveBackground() = default;

    virtual void MoveAboveBackground(engine::Canvas& background) = 0;
    virtual void MoveToInitialState() = 0;
};

/// Remembers where a lifted object belongs.
class LiftedPlace
{
public:
    /// Its place on the screen stays.
    void Lift(engine::Object& object, engine::Canvas& background)
    {
        if (m_parent) return;

        m_parent = object.Parent();
        object.SetParent(background.Owner());
    }
    void Return(engine::Object& object)
    {
        if (m_parent) object.SetParent(*m_parent);
        m_parent = nullptr;
    }

private:
    engine::ObjectRef<engine::Object> m_parent;
};

} // namespace table
