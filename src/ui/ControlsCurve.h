#pragma once

#include "engine/Ease.h"

namespace ui
{

/// The curve that windows and controls ease with.
inline const engine::Ease& ControlsCurve()
{
    static const engine::Ease curve = engine::Ease::Bezier(0.25, 0.1, 0.25, 1);
    return curve;
}

} // namespace ui
