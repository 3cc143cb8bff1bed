#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/controls/UiElementsController.h"

namespace ui
{

/// The button of the modules' windows: size and colours come from the settings of the controls, and it
/// shrinks under the finger.
class VellAnimatedButton final : public engine::Button, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        Button::Describe(type);
        type("AnimationRect", &VellAnimatedButton::m_animationRect);
        type.Optional("Shadow", &VellAnimatedButton::m_shadow);
        type("Background", &VellAnimatedButton::m_background);
        type("Text", &VellAnimatedButton::m_text);
        type("LayoutType", &VellAnimatedButton::m_layoutType);
        type("Style", &VellAnimatedButton::m_style);
    }

    engine::Text& Text() const { return *m_text; }
    engine::Placement& AnimationRect() const { return m_animationRect->Place(); }

    /// The one it is in, or on its way to.
    VellButtonState ShownState() const { return m_shownState; }
    /// Those of its template where it has no style, or the game no theme.
    VellButtonColors GetButtonColors(VellButtonState state) const;
    VellButtonColors Colours() const;
    void SetColours(const VellButtonColors& colours);

    void OnSizeChanged() override { UpdateLayout(); }

protected:
    void OnCreated() override;
    void ShowState(engine::ControlState state, bool isInstant) override;

private:
    void UpdateLayout();

    engine::ObjectRef<engine::Object> m_animationRect;
    engine::ObjectRef<engine::Image> m_shadow;
    engine::ObjectRef<engine::Image> m_background;
    engine::ObjectRef<engine::Text> m_text;
    VellButtonLayout::ButtonLayoutType m_layoutType = VellButtonLayout::ButtonLayoutType::None;
    VellButtonStyle::ButtonStyle m_style = VellButtonStyle::ButtonStyle::None;
    UiElementsController* m_controller = nullptr;
    VellButtonColors m_defaultColours;
    VellButtonState m_shownState = VellButtonState::None;
    engine::Subscription m_themeChanged;
};

} // namespace ui
