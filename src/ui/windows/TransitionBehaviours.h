#pragma once

#include "engine/Component.h"
#include "engine/Tween.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ClipArea.h"
#include "engine/canvas/Graphic.h"
#include "ui/windows/Transitions.h"

namespace ui
{

/// On the root of a window that takes part in slides.
class TransitionWindowBehaviour final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Content", &TransitionWindowBehaviour::m_contentRect);
        type("Blackout", &TransitionWindowBehaviour::m_contentBlackout);
    }

    /// What slides.
    engine::Object* GetContent() const { return m_contentRect.Get(); }
    /// Forward darkens, back brightens; afterwards the blackout is off and as it was.
    void PlayContentBlackoutFade(VellTransitionType type, float duration, const engine::Ease& curve);
    void DisableBlackout();

private:
    engine::ObjectRef<engine::Object> m_contentRect;
    engine::ObjectRef<engine::Graphic> m_contentBlackout;
};

/// On the root of a modal sheet.
class ModalWindowBehaviour final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Content", &ModalWindowBehaviour::m_contentRect);
        type.Optional("ContentBlackout", &ModalWindowBehaviour::m_modalContentBlackout);
        type.Optional("FullBlackout", &ModalWindowBehaviour::m_modalFullBlackout);
        type("Background", &ModalWindowBehaviour::m_background);
        type("Mask", &ModalWindowBehaviour::m_mask);
    }

    engine::Object* GetContent() const { return m_contentRect.Get(); }
    void PlayBackgroundFade(VellTransitionType type, float duration, const engine::Ease& curve);
    void DisableBackground();
    void EnableBackground();
    void PlayModalFullBlackout(VellTransitionType type, float duration, const engine::Ease& curve);
    void PlayModalContentBlackout(VellTransitionType type, float duration, const engine::Ease& curve);
    void SetMask(bool isOn);

    /// Smaller, higher and dimmed behind the sheet that rises over it. When that one goes without a motion
    /// of its own, it stands in front again at once.
    void StepBack(ModalWindowBehaviour& above);
    void ComeForward();
    /// At once, as when it is opened again above all others.
    void StandInFront();

protected:
    void OnDisabled() override;

private:
    engine::ObjectRef<engine::Object> m_contentRect;
    engine::ObjectRef<engine::CanvasGroup> m_modalContentBlackout;
    engine::ObjectRef<engine::CanvasGroup> m_modalFullBlackout;
    engine::ObjectRef<engine::Graphic> m_background;
    engine::ObjectRef<engine::ClipArea> m_mask;
    engine::ObjectRef<ModalWindowBehaviour> m_below;
    engine::Tween m_step;
};

} // namespace ui
