#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "ui/windows/WindowContracts.h"

namespace ui
{

/// Fades the layer behind a pop-up, and lets its card grow into place with a small overshoot. Both go on
/// while the game is held.
class VellPopupAnimation final : public engine::Component, public IShowAnimation, public IHideAnimation
{
public:
    static void Describe(auto& type)
    {
        type("Back", &VellPopupAnimation::m_back);
        type("Content", &VellPopupAnimation::m_content);
        type("StartScale", &VellPopupAnimation::m_startScale);
        type("ShowDuration", &VellPopupAnimation::m_showDuration);
        type("ShowEase", &VellPopupAnimation::m_showEase);
        type("HideDuration", &VellPopupAnimation::m_hideDuration);
        type("HideEase", &VellPopupAnimation::m_hideEase);
    }

    /// Without a motion the next pop-up can take its place.
    void SetNextHideAnimated(bool isAnimated) { m_isNextHideAnimated = isAnimated; }

    void PlayShow(Action showLogic, Action onComplete) override;
    /// It still arrives: a turn of the device cuts this short, too, and the pop-up stays open.
    void StopShow() override { m_onShown = nullptr; }
    void PlayHide(Action hideLogic, Action onComplete) override;
    void StopHide() override { Rest(); }

protected:
    void OnDisabled() override { Rest(); }

private:
    /// Stops, and looks as if nothing had ever moved.
    void Rest();

    engine::ObjectRef<engine::Graphic> m_back;
    engine::ObjectRef<engine::CanvasGroup> m_content;
    float m_startScale = 0.785f;
    float m_showDuration = 0.4f; // seconds
    engine::Ease m_showEase = engine::Ease::OutBackBy(2);
    float m_hideDuration = 0.2f;
    engine::Ease m_hideEase = engine::Ease::OutCubic;
    /// Of the backdrop, known while something moves.
    std::optional<float> m_restingOpacity;
    bool m_isNextHideAnimated = true;
    Action m_onShown;
    engine::Tween m_running;
};

} // namespace ui
