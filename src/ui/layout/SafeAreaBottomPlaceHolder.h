#pragma once

#include "ui/layout/SafeAreaAnchors.h"

namespace ui
{

/// Fills its parent's width from the lower edge of the screen up to the safe area.
class SafeAreaBottomPlaceHolder final : public SafeAreaAnchors
{
protected:
    engine::Rect Area() const override;
};

} // namespace ui
