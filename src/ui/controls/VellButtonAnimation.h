#pragma once

#include "engine/Sequence.h"
#include "ui/ControlsCurve.h"
#include "ui/controls/VellButtonStyle.h"

namespace ui
{

class VellAnimatedButton;

/// How a button goes from one state to another. One serves all buttons. What it returns is the motion, if
/// there is one.
class IVellButtonAnimation
{
public:
    virtual ~IVellButtonAnimation() = default;
    virtual engine::Tween TransitionToPressed(VellAnimatedButton& button, bool instant) = 0;
    virtual engine::Tween TransitionToNormal(VellAnimatedButton& button, bool instant) = 0;
    virtual engine::Tween TransitionToDisabled(VellAnimatedButton& button, bool instant) = 0;
};

struct VellButtonAnimationSettings
{
    float Duration = 0.15f; // seconds
    /// Of the way back.
    float DurationBack = 0.3f;
    engine::Ease Curve = ControlsCurve();
};

/// Fades the colours.
class VellButtonDefaultAnimation : public IVellButtonAnimation
{
public:
    explicit VellButtonDefaultAnimation(VellButtonAnimationSettings settings = {}) : m_settings(settings) {}

    engine::Tween TransitionToPressed(VellAnimatedButton& button, bool instant) final;
    engine::Tween TransitionToNormal(VellAnimatedButton& button, bool instant) final;
    engine::Tween TransitionToDisabled(VellAnimatedButton& button, bool instant) final;

protected:
    const VellButtonAnimationSettings& Settings() const { return m_settings; }
    /// Into a state that the button doesn't have.
    virtual engine::Tween Change(
        VellAnimatedButton& button, VellButtonState state, float duration, bool instant) const;

private:
    engine::Tween ChangeOnce(
        VellAnimatedButton& button, VellButtonState state, float duration, bool instant) const;

    VellButtonAnimationSettings m_settings;
};

/// Also lets the button shrink under the finger.
class VellButtonScaleAnimation final : public VellButtonDefaultAnimation
{
public:
    explicit VellButtonScaleAnimation(VellButtonAnimationSettings settings = {}, float pressedScale = 0.9f)
        : VellButtonDefaultAnimation(settings), m_pressedScale(pressedScale)
    {
    }

protected:
    engine::Tween Change(
        VellAnimatedButton& button, VellButtonState state, float duration, bool instant) const override;

private:
    float m_pressedScale;
};

} // namespace ui
