#pragma once

#include "engine/Object.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Lift.h"

namespace table
{

/// What a hint can lift above the layer that dims the rest of the table.
class IElementAboveBackground
{
public:
    virtual ~IElementAboveBackground() = default;

    virtual void MoveAboveBackground(const engine::Canvas& background) = 0;
    virtual void MoveToInitialState() = 0;
};

/// For all that is a single object of the table. Whatever is lifted keeps its order among the rest of it.
template <class View>
class LiftedAsOne : public IElementAboveBackground
{
public:
    void MoveAboveBackground(const engine::Canvas& background) override
    {
        engine::Lift::Set(static_cast<View&>(*this).Owner(), background.Order());
    }
    void MoveToInitialState() override { engine::Lift::Set(static_cast<View&>(*this).Owner(), 0); }
};

} // namespace table
