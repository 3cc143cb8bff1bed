#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"
#include "engine/input/Pointer.h"
#include "game/Views.h"
#include "sound/SoundType.h"
#include "table/buttons/IElementAboveBackground.h"

namespace table
{

/// A button of the game's table. The rules show and enable it, and hear of its taps.
class UiBoardButton : public engine::Component,
                      public engine::IPointerClick,
                      public engine::IRecoloured,
                      public virtual game::IBoardButton,
                      public LiftedAsOne<UiBoardButton>
{
public:
    static void Describe(auto& type)
    {
        type.Optional("Shadow", &UiBoardButton::m_shadow);
        type.Optional("Icon", &UiBoardButton::m_icon);
        type("IconEnabledColour", &UiBoardButton::m_iconEnabledColour);
        type("IconDisabledColour", &UiBoardButton::m_iconDisabledColour);
        type.Optional("WhitePivot", &UiBoardButton::m_whitePivot);
        type.Optional("BlackPivot", &UiBoardButton::m_blackPivot);
        type("ClickSound", &UiBoardButton::m_clickSound);
    }

    void Show(bool isShown) override;
    void Enable(bool isEnabled) override;
    /// Under the pivot of the user's side, or of the other one.
    void SetParent(game::OwnerTypes activePlayer) override;
    engine::EventSource<>& Clicked() override { return m_clicked; }
    engine::EventSource<>& DisabledClicked() override { return m_disabledClicked; }

    void SetUserColor(game::OwnerTypes userColor) { m_userColor = userColor; }
    bool IsShown() const { return Owner().IsActiveSelf(); }
    bool Interactable() const { return m_button->IsInteractable(); }

    void OnPointerClick(const engine::Pointer&) override;
    void OnRecoloured() override { Enable(Interactable()); }

protected:
    void OnCreated() override;
    /// For what else a derived button has to restyle.
    virtual void OnEnableChanged(bool, engine::Colour) {}
    virtual void Click() { m_clicked.Raise(); }

    void ShowPivots(bool areShown);
    engine::Graphic* Icon() const { return m_icon.Get(); }
    engine::Colour IconEnabledColour() const { return m_iconEnabledColour; }

private:
    /// On the same object: shows whether it can be pressed.
    engine::ObjectRef<engine::Button> m_button;
    engine::ObjectRef<engine::Graphic> m_shadow;
    engine::ObjectRef<engine::Graphic> m_icon;
    engine::Colour m_iconEnabledColour;
    engine::Colour m_iconDisabledColour;
    engine::ObjectRef<engine::Object> m_whitePivot;
    engine::ObjectRef<engine::Object> m_blackPivot;
    sound::SoundType m_clickSound = sound::SoundType::BtnTap;
    game::OwnerTypes m_userColor = game::OwnerTypes::White;
    engine::Event<UiBoardButton> m_clicked;
    engine::Event<UiBoardButton> m_disabledClicked;
};

} // namespace table
