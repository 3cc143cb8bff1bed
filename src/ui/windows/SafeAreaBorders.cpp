#include "ui/windows/SafeAreaBorders.h"

#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Type.h"

namespace ui
{

bool SafeAreaWatch::HasChanged() const
{
    const float width = engine::Host::Current().State<engine::Screen>().Width();
    return core::ScreenUtils::SafeArea() != m_lastArea || width != m_width;
}

void SafeAreaWatch::Remember()
{
    m_lastArea = core::ScreenUtils::SafeArea();
    m_width = engine::Host::Current().State<engine::Screen>().Width();
}

void SafeAreaBorders::Apply()
{
    if (!m_fullScreen) return;

    const engine::Rect whole = m_fullScreen->Place().OwnRect();
    const engine::Rect safe = core::ScreenUtils::ScaledSafeArea(whole);
    m_watch.Remember();
    const auto size = [](const engine::ObjectRef<engine::Object>& border, engine::Axis axis, float value)
    {
        if (border) border->Place().SetSize(axis, value);
    };
    size(m_top, engine::Axis::Vertical, whole.Height - safe.Y - safe.Height);
    size(m_bottom, engine::Axis::Vertical, safe.Y);
    size(m_left, engine::Axis::Horizontal, safe.X);
    size(m_right, engine::Axis::Horizontal, whole.Width - safe.X - safe.Width);
    SetApplied();
}

void SafeAreaBorders::OnStarted()
{
    if (m_autoApply) Apply();
}

void SafeAreaBorders::OnLateFrame()
{
    if (m_watch.HasChanged()) Apply();
}

} // namespace ui

template struct engine::Registered<ui::SafeAreaBorders>;
