/*
 * Plays a pop-up's way in and out by fading its backdrop while fading and scaling its card.
 * Showing, hiding and stopping share one running motion and the backdrop's remembered opacity.
 * That opacity is held from the start of a motion until the look is restored, so an interrupted
 * fade cannot pass for the resting look.
 */
#include "ui/kit/VellPopupAnimation.h"

#include "engine/Type.h"

namespace ui
{

namespace
{

constexpr float BackAnimationDuration = 0.3f; // seconds
constexpr engine::Ease FadeEase = engine::Ease::InOutCirc;

} // namespace

void VellPopupAnimation::PlayShow(Action showLogic, Action onComplete)
{
    // Must come before the opacity is read: a backdrop resting at 0.7 but caught at 0.3 would
    // otherwise rest at 0.3 from now on.
    Rest();
    const float opacity = m_back->GetColour().A;
    m_restingOpacity = opacity;
    m_onShown = std::move(onComplete);
    m_back->SetColour(m_back->GetColour().WithAlpha(0));
    m_content->SetOpacity(0);
    m_content->Place().SetScale(m_startScale);
    showLogic();

    m_running = engine::Sequence(*this)
                    .Append(engine::Tween::Fade(m_back, opacity, BackAnimationDuration, FadeEase))
                    .Join(engine::Tween::Fade(m_content, 1, m_showDuration, m_showEase))
                    .Join(engine::Tween::Scale(m_content, 1, m_showDuration, m_showEase))
                    .RealTime()
                    .OnComplete(
                        [this]
                        {
                            m_restingOpacity.reset();
                            // Emptied before the call, so a callback that starts another showing
                            // does not lose the new one's callback.
                            if (const Action onShown = std::exchange(m_onShown, nullptr)) onShown();
                        });
}

void VellPopupAnimation::PlayHide(Action hideLogic, Action onComplete)
{
    // Only the motion stops; the look is left alone, so the hide starts from wherever a cut-short
    // show had got to.
    m_running.Kill();
    const Action hide = [this, hideLogic = std::move(hideLogic), onComplete = std::move(onComplete)]
    {
        if (hideLogic) hideLogic();
        // After the hide logic, so the full look does not return before it has run, and before the
        // callback, which may show the pop-up again.
        Rest();
        if (onComplete) onComplete();
    };
    // The request for no motion serves one hide; the flag is back to true for the next.
    if (!std::exchange(m_isNextHideAnimated, true)) return hide();

    if (!m_restingOpacity) m_restingOpacity = m_back->GetColour().A;
    m_running = engine::Sequence(*this)
                    .Append(engine::Tween::Fade(m_back, 0, m_hideDuration, m_hideEase))
                    .Join(engine::Tween::Fade(m_content, 0, m_hideDuration, m_hideEase))
                    .Join(engine::Tween::Scale(m_content, m_startScale, m_hideDuration, m_hideEase))
                    .RealTime()
                    .OnComplete(hide);
}

void VellPopupAnimation::Rest()
{
    m_running.Kill();
    // Taken out as it is read, so a second call finds nothing to restore.
    const auto opacity = std::exchange(m_restingOpacity, std::nullopt);
    if (!opacity || !m_back || !m_content) return; // or the whole window goes

    m_back->SetColour(m_back->GetColour().WithAlpha(*opacity));
    m_content->SetOpacity(1);
    m_content->Place().SetScale(1);
}

} // namespace ui

template struct engine::Registered<ui::VellPopupAnimation>;
