#pragma once

#include "engine/Component.h"
#include "engine/Tween.h"

namespace table
{

/// Lets the pieces below its object spring up one after the other, each time it is shown.
class PoppingPieces final : public engine::Component
{
protected:
    void OnEnabled() override;
};

} // namespace table
