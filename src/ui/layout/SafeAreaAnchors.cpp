#include "ui/layout/SafeAreaAnchors.h"

#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Type.h"

namespace ui
{

void SafeAreaAnchors::OnStarted()
{
    Update();
    m_orientationChanged =
        core::ScreenUtils::SubscribeToOrientation([this](engine::Orientation) { Update(); });
}

engine::Rect SafeAreaAnchors::Area() const
{
    return core::ScreenUtils::SafeArea();
}

void SafeAreaAnchors::Update()
{
    const float height = GetHost().State<engine::Screen>().Height();
    const engine::Rect area = Area();
    Place().SetAnchors({0, area.Y / height}, {1, (area.Y + area.Height) / height});
    Place().SetOffsets({}, {});
}

} // namespace ui

template struct engine::Registered<ui::SafeAreaAnchors>;
