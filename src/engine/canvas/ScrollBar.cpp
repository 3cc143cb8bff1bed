#include "engine/canvas/ScrollBar.h"

#include "engine/Object.h"
#include "engine/Type.h"

namespace engine
{

void ScrollBar::Show(float position, float share)
{
    constexpr float ShortestHandle = 0.1f;

    Owner().SetActive(share < 1);
    m_share = std::clamp(share, ShortestHandle, 1.f);
    const float top = 1 - position * (1 - m_share);
    m_handle->Place().SetAnchors({0, top - m_share}, {1, top});
}

void ScrollBar::Take(const Pointer& pointer)
{
    const Rect bar = Place().OwnRect();
    const float fromTop = (bar.Top() - (Place().FromWorld() * pointer.Position).Y) / bar.Height;
    Moved.Raise(std::clamp((fromTop - m_share / 2) / std::max(1 - m_share, 0.01f), 0.f, 1.f));
}

template struct Registered<ScrollBar>;

} // namespace engine
