/*
 * Shows a short text on a badge and swaps it for another by sliding. Two text objects take turns:
 * Slide exchanges their roles, brings the new one in and sends the old one out while the badge
 * takes its new width. SetText does it without motion. Both first complete a slide still running.
 */
#include "ui/controls/SlidingBadge.h"

#include "engine/Type.h"
#include "ui/ControlsCurve.h"

namespace ui
{

using engine::Tween;

namespace
{

constexpr float BadgePadding = 3.5f; // on each side
constexpr double BadgeResizeDuration = 0.05;
constexpr double BadgeSlideDuration = 0.3;

} // namespace

float SlidingBadge::WidthFor(const engine::Text& text) const
{
    // At a height of 20, a text 8 wide needs 15 and gets 20; one 30 wide gets 37.
    return std::max(text.PreferredSize().X + 2 * BadgePadding, Place().Size().Y);
}

void SlidingBadge::SetText(const std::string& text)
{
    m_sliding.Complete();
    m_shown->SetText(text);
    Place().SetSize(engine::Axis::Horizontal, WidthFor(*m_shown));
    m_leaving->SetColour(m_shown->GetColour().WithAlpha(0));
}

void SlidingBadge::Slide(const std::string& text, bool moveUp)
{
    // Before the swap, or the old slide would go on moving texts whose roles have changed.
    m_sliding.Complete();
    std::swap(m_shown, m_leaving);
    m_shown->SetText(text);
    const float way = moveUp ? Place().Size().Y : -Place().Size().Y;
    // Moving up at a height of 20, the new text goes from -20 to 0 and the old one from 0 to 20.
    m_shown->Place().SetAnchoredPosition({0, -way});

    const engine::Vector2 size{WidthFor(*m_shown), Place().Size().Y};
    const auto fade = [](const engine::ObjectRef<engine::Text>& faded, float alpha)
    {
        return Tween::Fade(
            engine::ObjectRef<engine::ITinted>(faded), alpha, BadgeSlideDuration, ControlsCurve());
    };
    m_sliding = engine::Sequence(*this)
                    .Join(Tween::Size(Owner(), size, BadgeResizeDuration, ControlsCurve()))
                    .Join(Tween::MoveAnchoredY(m_shown, 0, BadgeSlideDuration, ControlsCurve()))
                    .Join(Tween::MoveAnchoredY(m_leaving, way, BadgeSlideDuration, ControlsCurve()))
                    .Join(fade(m_shown, 1))
                    .Join(fade(m_leaving, 0));
}

void SlidingBadge::SetTextColour(engine::Colour colour)
{
    // Alpha tells which text is visible, so each keeps its own; otherwise the one that left would
    // reappear.
    for (const auto& text : {m_shown, m_leaving})
        text->SetColour(colour.WithAlpha(text->GetColour().A));
}

} // namespace ui

template struct engine::Registered<ui::SlidingBadge>;
