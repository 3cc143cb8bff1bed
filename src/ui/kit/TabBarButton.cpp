/*
 * Drives one tab of a bar: it keeps the active state, colours its graphics by it and reports its
 * own type on a click.
 */
#include "ui/kit/TabBarButton.h"

#include "engine/Type.h"
#include "engine/canvas/Button.h"

namespace ui
{

void TabBarButton::SetState(bool isActive)
{
    // Kept so that OnRecoloured can apply the same state again.
    m_state = isActive;
    for (const auto& graphic : m_graphics)
        graphic->SetColour(isActive ? m_enabledColour : m_disabledColour);
}

void TabBarButton::OnSubscribe(std::function<void(TabBarButtonType)> onClick)
{
    m_clicked = Owner().Find<engine::Button>()->Clicked.Subscribe(
        [this, onClick = std::move(onClick)] { onClick(m_type); });
}

void TabBarButton::SetPlace(float x, float width)
{
    engine::Placement& place = Place();
    place.SetPivot({0, 0.5f});
    place.SetAnchors({0, 0}, {0, 1});
    place.SetSizeDelta({width, 0});
    place.SetAnchoredPosition({x, 0});
}

void TabBarButton::UpdateLayoutForTablet()
{
    // With width 200, icon 24 and both spacings 8, the text has 152 of room. A text of 60 puts the
    // icon at 54 and the text at 86; one of 300 is cut to 152 and the icon starts at the padding,
    // 8.
    const float icon = m_icon->Place().Size().X, width = Place().Size().X;
    const float beside = icon + m_spaceBetweenIconAndText;
    const float room = width - 2 * m_minPadding - beside;
    const float text = std::min(m_text->PreferredSize().X, room);
    const float left = (width - beside - text) / 2;
    m_icon->Place().SetInsetAndSize(engine::Edge::Left, left, icon);
    m_text->Place().SetInsetAndSize(engine::Edge::Left, left + beside, text);
}

} // namespace ui

template struct engine::Registered<ui::TabBarButton>;
