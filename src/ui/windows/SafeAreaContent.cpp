#include "ui/windows/SafeAreaContent.h"

#include "core/ScreenUtils.h"
#include "core/extensions/ComponentExt.h"
#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/Layout.h"

namespace ui
{

engine::Vector2 SafeAreaContent::Room() const
{
    return Owner().Parent() ? Owner().Parent()->Place().Size() : engine::Vector2();
}

void SafeAreaContent::Initialize()
{
    const engine::Vector2 room = Room(), grown = room - m_room;
    m_room = room;
    if (m_isInitialized)
    {
        // As it would have grown with its parent, had it not been fitted since.
        m_initialRect.Width += grown.X * m_shareOfRoom.X;
        m_initialRect.Height += grown.Y * m_shareOfRoom.Y;
        return;
    }

    m_isInitialized = true;
    m_initialRect = Place().OwnRect();
    m_shareOfRoom = Place().AnchorMax() - Place().AnchorMin();
    // A square is what a rectangle looks like before its first layout; the third time it is believed.
    if (m_ratioCheckCount <= 1 && int(m_initialRect.Width) == int(m_initialRect.Height))
    {
        m_isInitialized = false;
        ++m_ratioCheckCount;
    }
}

void SafeAreaContent::Apply()
{
    Initialize();
    if (!m_isInitialized) return;

    const engine::Vector2 screen = GetHost().State<engine::Screen>().Size();
    const auto [shorter, longer] = std::minmax({m_initialRect.Width, m_initialRect.Height});
    const bool isPortrait = screen.Y > screen.X;
    m_initialRect.Width = isPortrait ? shorter : longer;
    m_initialRect.Height = isPortrait ? longer : shorter;

    const float height = m_initialRect.Height;
    const engine::Rect safe = core::ScreenUtils::ScaledSafeArea(m_initialRect);
    m_watch.Remember();
    m_bottomSafeAreaSize = safe.Y;
    m_topSafeAreaSize = height - safe.Height - safe.Y;
    const float inset = m_ignoreBottom ? 0 : m_bottomSafeAreaSize;
    const float size = m_ignoreTop ? height - inset : safe.Height + m_bottomSafeAreaSize - inset;
    Place().SetInsetAndSize(engine::Edge::Bottom, inset, size);
    SetApplied();
}

void SafeAreaContent::OnRotate(VellScreenOrientation orientation)
{
    if (orientation == m_currentOrientation) return;

    m_currentOrientation = orientation;
    m_isInitialized = false; // measured anew, when it has its new room
    Place().Stretch();
    engine::RebuildLayout(Owner());
    core::DelayFrames(
        *this, [this] { Apply(); }, 1);
}

void SafeAreaContent::OnStarted()
{
    if (!m_manualApply) Apply();
}

void SafeAreaContent::OnLateFrame()
{
    if (!m_isInitialized || m_watch.HasChanged() || Room() != m_room) Apply();
}

} // namespace ui

template struct engine::Registered<ui::SafeAreaContent>;
