/*
 * Runs one tab: a crossfade between its two labels, a shrink while pressed, and the position of
 * its badge. Init and SetBadge change what the badge's position depends on and so place it again.
 * Crossfade and shrink run as separate tweens.
 */
#include "ui/controls/SegmentedControlsItem.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "ui/controls/UiElementsController.h"

namespace ui
{

void SegmentedControlsItem::Init(const std::string& title, std::function<void()> onClick)
{
    for (const auto& label : {m_selected, m_deselected})
        label->Owner().Find<engine::Text>()->SetText(title);
    // Assigning drops the earlier subscription, so a tab that is used again calls only its newest
    // handler.
    m_clicked = Owner().Find<engine::Button>()->Clicked.Subscribe(std::move(onClick));
    PlaceBadge();
}

void SegmentedControlsItem::SetSelection(bool isSelected, const SegmentMotion& motion)
{
    m_isSelected = isSelected;
    const auto show = [this](float share)
    {
        m_selected->SetOpacity(share);
        m_deselected->SetOpacity(1 - share);
    };
    m_change.Kill();
    const float end = isSelected ? 1 : 0;
    // Starts from the present opacity, so a change of mind halfway doesn't flicker.
    if (motion.Seconds > 0)
        m_change =
            engine::Tween::Value(m_selected->Opacity(), end, motion.Seconds, show, motion.Ease).TiedTo(*this);
    else
        show(end);
    // Undoes the shrink of the press that may have led here.
    Scale(1, motion.Seconds);
}

void SegmentedControlsItem::SetBadge(const std::string& text)
{
    m_badge->SetText(text);
    PlaceBadge();
}

/// Right behind the title, which stays in the middle; inside the tab, however long the title is.
void SegmentedControlsItem::PlaceBadge()
{
    if (!m_badge) return;

    engine::Placement& place = m_badge->Place();
    const float half = place.Size().X / 2;
    const float title = m_deselected->Owner().Find<engine::Text>()->Ink().Width / 2;
    // A title 60 wide, a gap of 8 and a badge 20 wide give 30 + 8 + 10 = 48. In a tab 100 wide the
    // limit is 50 - 10 - 2 = 38, which wins and leaves 2 free at the edge.
    place.SetAnchoredPosition({std::min(title + m_badgeGap + half, Place().Size().X / 2 - half - 2), 0});
}

void SegmentedControlsItem::OnPointerDown(const engine::Pointer&)
{
    const auto* controls = core::ProjectContext::GetInstance<UiElementsController>();
    const bool shrinks = controls && controls->Settings.EnableSegmentedControlsScaleAnimation;
    // The chosen tab doesn't shrink, nor does any without the controller.
    if (shrinks && !m_isSelected) Scale(m_pressedScale, PressSeconds);
}

void SegmentedControlsItem::Scale(float to, float seconds)
{
    const auto show = [this](float scale)
    {
        m_selected->Place().SetScale(scale);
        m_deselected->Place().SetScale(scale);
    };
    m_press.Kill();
    // Both labels are scaled together, so one speaks for both.
    const float from = m_selected->Place().Scale().X;
    if (seconds > 0 && from != to)
        m_press = engine::Tween::Value(from, to, seconds, show, ControlsCurve()).TiedTo(*this);
    else
        show(to);
}

} // namespace ui

template struct engine::Registered<ui::SegmentedControlsItem>;
