#include "ui/layout/SafeAreaBottomPlaceHolder.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"

namespace ui
{

engine::Rect SafeAreaBottomPlaceHolder::Area() const
{
    return {0, 0, 0, core::ScreenUtils::SafeArea().Y};
}

} // namespace ui

template struct engine::Registered<ui::SafeAreaBottomPlaceHolder>;
