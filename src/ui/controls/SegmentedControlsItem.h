/*
 * Declares a tab that shows its choice by fading between two labels and answers a press by scaling
 * them. The row that owns it calls Init first and SetSelection at each change, passing the same
 * motion that moves its marker and lines, so that all change over together.
 */
#pragma once

#include "engine/Tween.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"
#include "engine/input/Pointer.h"
#include "ui/kit/CounterBadge.h"

namespace ui
{

/// How a tab, its neighbours' lines and the marker change over.
struct SegmentMotion
{
    // At 0 the change happens at once, without a tween.
    float Seconds = 0;
    engine::Ease Ease;
};

/// One tab. Its title lies there twice, as it looks when chosen and when not.
class SegmentedControlsItem final : public engine::Component,
                                    public engine::ISizeChanged,
                                    public engine::IPointerDown,
                                    public engine::IPointerUp,
                                    public engine::IPointerExit
{
public:
    static void Describe(auto& type)
    {
        type("Selected", &SegmentedControlsItem::m_selected);
        type("Deselected", &SegmentedControlsItem::m_deselected);
        type("Badge", &SegmentedControlsItem::m_badge);
        type("PressedScale", &SegmentedControlsItem::m_pressedScale);
        type("BadgeGap", &SegmentedControlsItem::m_badgeGap);
    }

    // May be called again on a tab in use: title and handler are replaced.
    void Init(const std::string& title, std::function<void()> onClick);
    void SetSelection(bool isSelected, const SegmentMotion& motion);
    /// Without a text there is none.
    void SetBadge(const std::string& text);

    // The badge is kept inside the tab, so its position depends on the tab's width.
    void OnSizeChanged() override { PlaceBadge(); }
    void OnPointerDown(const engine::Pointer&) override;
    void OnPointerUp(const engine::Pointer&) override { Scale(1, ReleaseSeconds); }
    // A pointer that slides off while pressed must not leave the tab small.
    void OnPointerExit(const engine::Pointer&) override { Scale(1, ReleaseSeconds); }

private:
    static constexpr float PressSeconds = 0.1f, ReleaseSeconds = 0.3f;

    void Scale(float to, float seconds);
    void PlaceBadge();

    engine::ObjectRef<engine::CanvasGroup> m_selected;
    engine::ObjectRef<engine::CanvasGroup> m_deselected;
    engine::ObjectRef<CounterBadge> m_badge;
    // At 1 a press changes nothing to see; the template gives a smaller one.
    float m_pressedScale = 1;
    float m_badgeGap = 8;
    // Kept for OnPointerDown, which leaves a chosen tab at its size.
    bool m_isSelected = false;
    engine::Tween m_change;
    // Apart from m_change, so that a release doesn't stop a crossfade.
    engine::Tween m_press;
    engine::Subscription m_clicked;
};

} // namespace ui
