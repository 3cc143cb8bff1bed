#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Tween.h"
#include "engine/input/Pointer.h"
#include "ui/kit/PageDots.h"

namespace shell
{

class BannerContainer;

/// Places the banners: two side by side fill the object, one alone stands in its middle, and more are reached
/// by dragging, a whole banner at a time, unless the screen is wide enough for all. Where everything stands
/// follows from the room that each banner takes now and from the first banner in view alone, so a row in
/// motion never jumps.
class MainMenuBannersScroll final : public engine::Component,
                                    public engine::IBeginDrag,
                                    public engine::IDrag,
                                    public engine::IEndDrag,
                                    public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("SpaceBetweenBannersWidth", &MainMenuBannersScroll::m_space);
        type("Duration", &MainMenuBannersScroll::m_duration);
        type("Dots", &MainMenuBannersScroll::m_dots);
    }

    /// Something stands elsewhere.
    engine::Event<MainMenuBannersScroll> Moved;

    const std::vector<engine::ObjectRef<BannerContainer>>& Banners() const { return m_banners; }
    int IndexOf(const BannerContainer& banner) const;
    void Add(BannerContainer& banner);
    /// Without one those that are gone.
    void Remove(const BannerContainer* banner = nullptr);

    /// How long it takes.
    float MoveToBannerAtIndex(int index, bool immediately = false);
    void Arrange();
    bool IsBannerFullyVisible(const BannerContainer& banner) const;
    /// By a finger that drags it.
    bool IsHeld() const;

    void OnBeginDrag(const engine::Pointer& pointer) override;
    void OnDrag(const engine::Pointer& pointer) override;
    void OnEndDrag(const engine::Pointer& pointer) override;
    void OnSizeChanged() override { Arrange(); }

protected:
    void OnCreated() override;

private:
    /// How many places there are to stop at.
    int StopsCount() const { return AreAllInView() ? 1 : std::max(int(m_banners.size()) - 1, 1); }
    bool AreAllInView() const;
    float BannerWidth() const;
    float RoomOf(const BannerContainer& banner) const;
    float StartOfRow() const;
    float PointerX(const engine::Pointer& pointer) const;
    float Position() const;

    float m_space = 8;
    float m_duration = 0.33f;
    engine::ObjectRef<ui::PageDots> m_dots;
    std::vector<engine::ObjectRef<BannerContainer>> m_banners;
    /// The banner that is first in view, or will be.
    int m_curBannerIndex = 0;
    /// How many banners the row is still away from there.
    float m_way = 0;
    engine::Tween m_scrollTween;
    bool m_isDragged = false;
    float m_dragStart = 0;
    float m_positionAtDragStart = 0;
    engine::Subscription m_screenChanged;
};

} // namespace shell
