#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "ui/windows/WindowContracts.h"

namespace table
{

/// Fades the layer behind a pop-up, and lets its card grow into place. Both go on while the game is held.
class PopupAnimation final : public engine::Component, public ui::IShowAnimation, public ui::IHideAnimation
{
public:
    static void Describe(auto& type)
    {
        type("Backdrop", &PopupAnimation::m_backdrop);
        type("Card", &PopupAnimation::m_card);
        type("ShowSeconds", &PopupAnimation::m_showSeconds);
        type("HideSeconds", &PopupAnimation::m_hideSeconds);
    }

    /// Without a motion the next pop-up can take its place.
    void SetNextHideAnimated(bool isAnimated) { m_isNextHideAnimated = isAnimated; }

    void PlayShow(ui::Action showLogic, ui::Action onComplete) override;
    /// It still arrives: a turn of the device cuts this short, too, and the pop-up stays open.
    void StopShow() override { m_onShown = nullptr; }
    void PlayHide(ui::Action hideLogic, ui::Action onComplete) override;
    void StopHide() override { m_running.Kill(); }

protected:
    /// Shown without a motion, it is simply there.
    void OnEnabled() override;

private:
    void Set(float share);

    engine::ObjectRef<engine::CanvasGroup> m_backdrop;
    engine::ObjectRef<engine::CanvasGroup> m_card;
    float m_showSeconds = 0.4f;
    float m_hideSeconds = 0.2f;
    bool m_isNextHideAnimated = true;
    ui::Action m_onShown;
    engine::Tween m_running;
};

} // namespace table
