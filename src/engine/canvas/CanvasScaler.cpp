/*
 * Fits an object to the screen, at creation and whenever the screen or the reference size changes.
 * Update works everything out anew from the screen, so calling it again does no harm. Size times
 * scale is always the screen measured in the device's own units.
 */
#include "engine/canvas/CanvasScaler.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"

namespace engine
{

void CanvasScaler::OnCreated()
{
    m_screenChanged = GetHost().State<Screen>().Changed.Subscribe([this] { Update(); });
    Update();
}

void CanvasScaler::SetReferenceSize(Vector2 size)
{
    if (size == m_referenceSize) return;

    m_referenceSize = size;
    Update();
}

void CanvasScaler::Update()
{
    const Screen& screen = GetHost().State<Screen>();
    const bool hasOwn = m_referenceSize != Vector2();
    // The smaller ratio wins: 1000 by 2000 pixels with a reference of 500 by 800 give 2, not 2.5,
    // and a canvas of 500 by 1000.
    m_scaleFactor = hasOwn ? std::min(screen.Width() / m_referenceSize.X, screen.Height() / m_referenceSize.Y)
                           : screen.PixelsPerUnit();
    Place().SetAnchors({0.5f, 0.5f});
    Place().SetAnchoredPosition({});
    Place().SetScale(m_scaleFactor / screen.PixelsPerUnit());
    Place().SetSize(screen.Size() / m_scaleFactor);
}

template struct Registered<CanvasScaler>;

} // namespace engine
