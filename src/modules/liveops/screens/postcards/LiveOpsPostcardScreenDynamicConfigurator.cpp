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
    float TimerTop; ///< of tablets: phones leave timer and button where they are
    float Header;   ///< title and time left together
    float Gap;      ///< at most
    // Shares of the room that is left.
    float AboveCard, AboveButton, BelowButton;

    static constexpr float Counter = 36, Dots = 20, Button = 50;

    float RoomForCard(float height) const { return height - (Header + Counter + Gap + Dots + Button); }
    float UnitIn(float height, float cardSize) const
    {
        return std::max(0.f, RoomForCard(height) - cardSize) / (AboveCard + AboveButton + BelowButton);
    }
};

constexpr Column PhoneColumn{0, 100, 24, 1, 0, 1.5f};
constexpr Column TabletColumn{82.5f, 116, 40, 1, 1, 2};
constexpr Column TabletOnItsSideColumn{74.5f, 108, 16, 1, 1, 2};

void Hold(engine::Object& object, engine::Edge edge, float inset)
{
    object.Place().SetInsetAndSize(edge, inset, object.Place().Size().Y);
}

} // namespace

void LiveOpsPostcardScreenDynamicConfigurator::Configure()
{
    constexpr float PhoneMargin = 20;
    constexpr float TabletShare = 0.5f, TabletOnItsSideShare = 0.55f;

    if (!m_cards) return; // the template is being made

    const engine::Vector2 room = Place().Size();
    const bool isTablet = core::ScreenUtils::IsTablet(), isOnItsSide = core::ScreenUtils::IsLandscape();
    const Column& column = !isTablet ? PhoneColumn : isOnItsSide ? TabletOnItsSideColumn : TabletColumn;
    const float phoneWidth = std::min(room.X, core::ScreenUtils::PhoneReferenceResolution.X);
    const float cardSize =
        isTablet ? room.Y * (isOnItsSide ? TabletOnItsSideShare : TabletShare) : phoneWidth - 2 * PhoneMargin;
    const float unit = column.UnitIn(room.Y, cardSize);

    using enum engine::Edge;
    m_cards->Place().SetSize(engine::Axis::Vertical, cardSize);
    Hold(*m_cards, Top, column.Header + Column::Counter + column.AboveCard * unit);
    Hold(*m_paginator, Bottom, (column.AboveButton + column.BelowButton) * unit + Column::Button);
    if (isTablet)
    {
        Hold(*m_timer, Top, column.TimerTop);
        Hold(*m_button, Bottom, column.BelowButton * unit);
    }
    Configured.Raise();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsPostcardScreenDynamicConfigurator>;
