#include "ui/layout/SafeAreaBottomPlaceHolder.h"

#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Type.h"

namespace ui
{

void SafeAreaBottomPlaceHolder::OnStarted()
{
    UpdateSafeArea();
    m_orientationChanged =
        core::ScreenUtils::SubscribeToOrientation([this](engine::Orientation) { UpdateSafeArea(); });
}

void SafeAreaBottomPlaceHolder::UpdateSafeArea()
{
    const float height = GetHost().State<engine::Screen>().Height();
    Place().SetAnchors({0, 0}, {1, core::ScreenUtils::SafeArea().Y / height});
    Place().SetOffsets({}, {});
}

} // namespace ui

template struct engine::Registered<ui::SafeAreaBottomPlaceHolder>;
