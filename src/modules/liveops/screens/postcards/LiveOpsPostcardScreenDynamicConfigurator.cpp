#include "modules/liveops/screens/postcards/LiveOpsPostcardScreenDynamicConfigurator.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"

namespace modules::liveops
{

namespace
{

/// From the upper edge down: the title and the time left, room, the counter on the card, the card, a gap, the
/// dots, room, the button, room.
struct Column
{
    float TimerTop;
    float Header; ///< title and time left together
    float Gap;    ///< at most
    // Shares of the room that is left.
    float AboveCard, AboveButton, BelowButton;

    static constexpr float Counter = 36, Dots = 20, Button = 50;

    float UnitIn(float height, float cardSize) const
    {
        const float free = height - (Header + Counter + cardSize + Gap + Dots + Button);
        return std::max(0.f, free) / (AboveCard + AboveButton + BelowButton);
    }
};

constexpr Column PhoneColumn{61, 100, 24, 1, 0, 1.5f};
constexpr Column TabletColumn{68, 116, 40, 1, 1, 2};
constexpr Column TabletOnItsSideColumn{60, 108, 16, 1, 1, 2};

void SetY(engine::Placement& place, float y)
{
    place.SetAnchoredPosition({place.AnchoredPosition().X, y});
}

} // namespace

void LiveOpsPostcardScreenDynamicConfigurator::Configure()
{
    constexpr float PhoneMargin = 20;
    constexpr float TabletShare = 0.5f, TabletOnItsSideShare = 0.55f;

    const engine::Vector2 room = Place().Size();
    const bool isTablet = core::ScreenUtils::IsTablet(), isOnItsSide = core::ScreenUtils::IsLandscape();
    const Column& column = !isTablet ? PhoneColumn : isOnItsSide ? TabletOnItsSideColumn : TabletColumn;
    m_cardSize =
        isTablet ? room.Y * (isOnItsSide ? TabletOnItsSideShare : TabletShare) : room.X - 2 * PhoneMargin;
    const float unit = column.UnitIn(room.Y, m_cardSize);

    m_cards->Place().SetSize(engine::Axis::Vertical, m_cardSize);
    SetY(m_cards->Place(), -(column.Header + Column::Counter + column.AboveCard * unit));
    SetY(m_paginator->Place(), (column.AboveButton + column.BelowButton) * unit + Column::Button);
    if (!isTablet) return;

    SetY(m_timer->Place(), -column.TimerTop);
    SetY(m_button->Place(), column.BelowButton * unit);
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsPostcardScreenDynamicConfigurator>;
