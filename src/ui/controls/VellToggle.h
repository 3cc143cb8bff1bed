#pragma once

#include "engine/Event.h"
#include "engine/Tween.h"
#include "engine/canvas/Graphic.h"
#include "engine/input/Pointer.h"
#include "sound/SoundType.h"

namespace ui
{

/// A switch with a sliding handle. Its template shows it off: the places of the handle mirror each other.
class VellToggle final : public engine::Component, public engine::IPointerDown, public engine::IRecoloured
{
public:
    static void Describe(auto& type)
    {
        type("Back", &VellToggle::m_back);
        type("Handle", &VellToggle::m_handle);
        type.Optional("Shadow", &VellToggle::m_shadow);
        type("OnColour", &VellToggle::m_enableBackColor);
        type("OffColour", &VellToggle::m_disableBackColor);
        type("DisabledColour", &VellToggle::m_notInteractableBackColor);
        type("Sound", &VellToggle::m_soundType);
        type("IsHeardWhenSwitchedOff", &VellToggle::m_needToPlaySoundForBothStates);
    }

    enum class Notify
    {
        No,
        Yes,
    };

    /// With the new state.
    engine::Event<VellToggle, bool> Switched;

    bool State() const { return m_state; }
    /// At once; who listens is told of a change.
    void Init(bool state) { SetState(state, 0, Notify::Yes); }
    void SetState(bool state, float duration, Notify notify);

    bool IsInteractable() const;
    void SetInteractable(bool isInteractable);

    /// A tap while the handle moves is none.
    void OnPointerDown(const engine::Pointer&) override;
    void OnRecoloured() override { ShowBack(0); }

protected:
    void OnDisabled() override;

private:
    engine::Colour BackColour() const;
    void ShowBack(float duration);

    engine::ObjectRef<engine::Graphic> m_back;
    engine::ObjectRef<engine::Object> m_handle;
    engine::ObjectRef<engine::Graphic> m_shadow;
    engine::Colour m_enableBackColor;
    engine::Colour m_disableBackColor;
    engine::Colour m_notInteractableBackColor;
    sound::SoundType m_soundType = sound::SoundType::BtnTap;
    bool m_needToPlaySoundForBothStates = true;
    bool m_state = false;
    bool m_interactable = true;
    engine::Tween m_switchTween;
    engine::Tween m_colourTween;
};

} // namespace ui
