#include "ui/controls/VellButtonAnimation.h"

#include "ui/controls/VellAnimatedButton.h"

namespace ui
{

using engine::Tween;

Tween VellButtonDefaultAnimation::TransitionToPressed(VellAnimatedButton& button, bool instant)
{
    return ChangeOnce(button, VellButtonState::Pressed, m_settings.Duration, instant);
}

Tween VellButtonDefaultAnimation::TransitionToNormal(VellAnimatedButton& button, bool instant)
{
    return ChangeOnce(button, VellButtonState::Normal, m_settings.DurationBack, instant);
}

Tween VellButtonDefaultAnimation::TransitionToDisabled(VellAnimatedButton& button, bool instant)
{
    return ChangeOnce(button, VellButtonState::Disabled, m_settings.Duration, instant);
}

Tween VellButtonDefaultAnimation::ChangeOnce(
    VellAnimatedButton& button, VellButtonState state, float duration, bool instant) const
{
    if (button.ShownState() == state) return {};

    Tween::KillGroup(button);
    return Change(button, state, duration, instant);
}

/// A motion that is cut short leaves the colours that it was to bring.
Tween VellButtonDefaultAnimation::Change(
    VellAnimatedButton& button, VellButtonState state, float duration, bool instant) const
{
    const VellButtonColors colours = button.GetButtonColors(state);
    if (instant)
    {
        button.SetColours(colours);
        return {};
    }

    const VellButtonColors from = button.Colours();
    return Tween::Value(
        0.f, 1.f, duration,
        [&button, from, colours](float share)
        {
            button.SetColours({engine::Lerp(from.Background, colours.Background, share),
                engine::Lerp(from.Shadow, colours.Shadow, share),
                engine::Lerp(from.Text, colours.Text, share)});
        },
        m_settings.Curve)
        .RealTime()
        .TiedTo(button)
        .Group(button)
        .OnKill(
            [self = engine::ObjectRef(button), colours]
            {
                if (self) self->SetColours(colours);
            });
}

/// Mirrored buttons stay mirrored. Cut short, only the way back leaves the button in its full size: a new
/// press goes on from where the last one came to.
Tween VellButtonScaleAnimation::Change(
    VellAnimatedButton& button, VellButtonState state, float duration, bool instant) const
{
    const bool isPress = state == VellButtonState::Pressed;
    const float size = isPress ? m_pressedScale : 1;
    engine::Placement& place = button.AnimationRect();
    const engine::Vector3 scale{place.Scale().X > 0 ? size : -size, size, 1};
    const Tween colours = VellButtonDefaultAnimation::Change(button, state, duration, instant);
    if (instant)
    {
        place.SetScale(scale);
        return {};
    }

    const Tween motion = Tween::Value(
        place.Scale(), scale, duration, [&place](engine::Vector3 value) { place.SetScale(value); },
        Settings().Curve)
                             .RealTime()
                             .TiedTo(button)
                             .Group(button);
    if (!isPress)
        motion.OnKill(
            [self = engine::ObjectRef(button), scale]
            {
                if (self) self->AnimationRect().SetScale(scale);
            });
    return motion;
}

} // namespace ui
