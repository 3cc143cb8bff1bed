#include "shell/menu/banners/MainMenuBannersScroll.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"
#include "engine/input/Input.h"
#include "shell/menu/banners/BannerContainer.h"

#include <tuple>

namespace shell
{

namespace
{

constexpr float VisibilityToleranceFraction = 0.01f;

/// Of a module's events the newest comes first.
bool StandsBefore(const BannerData& one, const BannerData& other)
{
    return std::tuple(one.Order, other.StartDate) < std::tuple(other.Order, one.StartDate);
}

} // namespace

/// A tablet that is turned keeps the object's size, and still has more room beside it.
void MainMenuBannersScroll::OnCreated()
{
    m_screenChanged = GetHost().State<engine::Screen>().Changed.Subscribe(
        [self = engine::ObjectRef(*this)]
        {
            if (self) self->Arrange(); // its menu may have gone in this frame
        });
}

int MainMenuBannersScroll::IndexOf(const BannerContainer& banner) const
{
    return int(
        std::ranges::find(m_banners, &banner, &engine::ObjectRef<BannerContainer>::Get) - m_banners.begin());
}

void MainMenuBannersScroll::Add(BannerContainer& banner)
{
    if (IndexOf(banner) < int(m_banners.size())) return;

    const auto place = std::ranges::find_if(
        m_banners, [&](const auto& other) { return StandsBefore(banner.Data(), other->Data()); });
    // What is in view stays there.
    if (!m_banners.empty() && place - m_banners.begin() <= m_curBannerIndex) ++m_curBannerIndex;
    m_banners.insert(place, banner);
    Arrange();
}

void MainMenuBannersScroll::Remove(const BannerContainer* banner)
{
    for (int i = int(m_banners.size()) - 1; i >= 0; --i)
    {
        if (m_banners[i] && m_banners[i] != banner) continue;
        m_banners.erase(m_banners.begin() + i);
        if (i < m_curBannerIndex) --m_curBannerIndex;
    }
    Arrange();
}

float MainMenuBannersScroll::BannerWidth() const
{
    return (Place().Size().X - m_space) / 2;
}

bool MainMenuBannersScroll::AreAllInView() const
{
    const auto corners = Place().WorldCorners();
    const float scale = std::abs(corners[2].X - corners[1].X) / Place().Size().X;
    const float row = (BannerWidth() + m_space) * float(m_banners.size()) + m_space;
    return row * scale <= GetHost().State<engine::Screen>().WorldSize().X;
}

float MainMenuBannersScroll::RoomOf(const BannerContainer& banner) const
{
    return (BannerWidth() + m_space) * banner.Share();
}

float MainMenuBannersScroll::Position() const
{
    return std::clamp(float(m_curBannerIndex) + m_way, 0.f, float(StopsCount() - 1));
}

/// Seen from the left edge of the view. A row that is narrower stands in the middle, and a wider one leaves
/// no room free at its end.
float MainMenuBannersScroll::StartOfRow() const
{
    float width = -m_space, passed = 0;
    for (int i = 0; i < int(m_banners.size()); ++i)
    {
        const float room = RoomOf(*m_banners[i]);
        width += room;
        passed += room * std::clamp(Position() - float(i), 0.f, 1.f);
    }
    const float free = Place().Size().X - width;
    return free >= 0 || AreAllInView() ? free / 2 : std::max(-passed, free);
}

void MainMenuBannersScroll::Arrange()
{
    const engine::Vector2 size = Place().Size();
    float x = StartOfRow();
    for (const auto& banner : m_banners)
    {
        const float room = RoomOf(*banner);
        engine::Placement& place = banner->Place();
        place.SetAnchors({0, 0.5f});
        place.SetSizeDelta({BannerWidth(), size.Y});
        place.SetAnchoredPosition({x + (room - m_space) / 2, 0});
        x += room;
    }
    if (m_dots) m_dots->Show(StopsCount(), int(std::lround(Position())));
    Moved.Raise();
}

float MainMenuBannersScroll::MoveToBannerAtIndex(int index, bool immediately)
{
    const float from = Position();
    m_scrollTween.Kill();
    m_isDragged = false;
    m_curBannerIndex = std::clamp(index, 0, StopsCount() - 1);
    m_way = immediately ? 0 : from - float(m_curBannerIndex);
    Arrange();
    if (m_way == 0) return 0;

    const auto follow = [this](float way)
    {
        m_way = way;
        Arrange();
    };
    m_scrollTween = engine::Tween::Value(m_way, 0, m_duration, follow).RealTime().TiedTo(*this);
    return m_duration;
}

bool MainMenuBannersScroll::IsBannerFullyVisible(const BannerContainer& banner) const
{
    if (!IsActiveAndEnabled() || !banner.IsActiveAndEnabled()) return false;

    if (AreAllInView()) return true;

    const float width = BannerWidth(), tolerance = VisibilityToleranceFraction * width;
    const float left = banner.Place().AnchoredPosition().X - width / 2;
    return width > 0 && left >= -tolerance && left + width <= Place().Size().X + tolerance;
}

bool MainMenuBannersScroll::IsHeld() const
{
    return m_isDragged && GetHost().State<engine::Input>().HasFingerDown();
}

float MainMenuBannersScroll::PointerX(const engine::Pointer& pointer) const
{
    return (Place().FromWorld() * pointer.Position).X;
}

void MainMenuBannersScroll::OnBeginDrag(const engine::Pointer& pointer)
{
    m_isDragged = true;
    m_positionAtDragStart = Position();
    m_scrollTween.Kill();
    m_dragStart = PointerX(pointer);
}

void MainMenuBannersScroll::OnDrag(const engine::Pointer& pointer)
{
    if (!m_isDragged) return;

    const float moved = (m_dragStart - PointerX(pointer)) / (BannerWidth() + m_space);
    m_way = std::clamp(m_positionAtDragStart + moved, 0.f, float(StopsCount() - 1)) - float(m_curBannerIndex);
    Arrange();
}

void MainMenuBannersScroll::OnEndDrag(const engine::Pointer&)
{
    if (!std::exchange(m_isDragged, false)) return;

    const float position = Position();
    MoveToBannerAtIndex(int(position > m_positionAtDragStart ? std::ceil(position) : std::floor(position)));
}

} // namespace shell

template struct engine::Registered<shell::MainMenuBannersScroll>;
