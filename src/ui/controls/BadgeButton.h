#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/controls/SlidingBadge.h"

namespace ui
{

/// A button with an icon, a label and a badge. It shrinks under the finger, and takes its colours from the
/// theme: those called "booster_button_...", for each of its looks.
class BadgeButton : public engine::Button
{
public:
    static void Describe(auto& type)
    {
        Button::Describe(type);
        type("AnimationRect", &BadgeButton::m_animationRect);
        type("Background", &BadgeButton::m_background);
        type("Icon", &BadgeButton::m_icon);
        type("Label", &BadgeButton::m_label);
        type("Badge", &BadgeButton::m_badge);
    }

protected:
    struct Colours
    {
        engine::Colour Accent;
        engine::Colour Background;
        engine::Colour Text;
        engine::Colour TextBadge;
        engine::Colour Disabled; ///< the accent of what is off
    };

    void OnCreated() override;
    void ShowState(engine::ControlState state, bool isInstant) override;
    /// Pictures that come and go keep their alpha.
    virtual void SetColours(const Colours& colours);
    void UpdateStyle();

    SlidingBadge& Badge() const { return *m_badge; }
    engine::Image& Background() const { return *m_background; }
    engine::Image& Icon() const { return *m_icon; }
    engine::Text& Label() const { return *m_label; }
    engine::Image& BadgeBackground() const { return *m_badge->Owner().Find<engine::Image>(); }
    static void SetHue(engine::ITinted& graphic, engine::Colour colour)
    {
        graphic.SetColour(colour.WithAlpha(graphic.GetColour().A));
    }

private:
    engine::ObjectRef<engine::Object> m_animationRect;
    engine::ObjectRef<engine::Image> m_background;
    engine::ObjectRef<engine::Image> m_icon;
    engine::ObjectRef<engine::Text> m_label;
    engine::ObjectRef<SlidingBadge> m_badge;
    engine::ControlState m_look = engine::ControlState::Normal;
    engine::Tween m_press;
    engine::Subscription m_themeChanged;
};

} // namespace ui
