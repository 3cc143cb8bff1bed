#pragma once

#include "engine/Component.h"

namespace engine
{

/// While it is disabled, its object and all below it get no touches, as if they weren't there.
class TouchRaycaster final : public Component
{
public:
    void JoinPainting(PaintWalk& walk) override;
};

} // namespace engine
