/*
 * Plays how a pop-up comes and goes: backdrop and card fade, and the card changes its size. One
 * tween, m_running, serves both directions, so each start kills the one before. The completion of
 * a show waits in m_onShown, where StopShow can drop it without halting the motion.
 */
#include "table/window/PopupAnimation.h"

#include "engine/Type.h"

namespace table
{

namespace
{

constexpr float SmallCardScale = 0.75f;
constexpr float CardDelayShare = 0.2f; ///< of the whole motion

} // namespace

void PopupAnimation::OnEnabled()
{
    m_running.Kill();
    Set(1);
}

void PopupAnimation::Set(float share)
{
    m_backdrop->SetOpacity(share);
    m_card->SetOpacity(share);
    m_card->Place().SetScale(engine::Lerp(SmallCardScale, 1, share));
}

void PopupAnimation::PlayShow(ui::Action showLogic, ui::Action onComplete)
{
    showLogic();
    m_running.Kill();
    Set(0);
    m_onShown = std::move(onComplete);

    // With 0.4 s and a share of 0.2 the card starts at 0.08 s and takes 0.32 s, so it arrives
    // together with the backdrop.
    const float delay = m_showSeconds * CardDelayShare, rest = m_showSeconds - delay;
    const engine::Ease ease = engine::Ease::InOutCubic;
    m_running = engine::Sequence(*this)
                    .Append(engine::Tween::Fade(m_backdrop, 1, m_showSeconds, ease))
                    .Insert(delay, engine::Tween::Fade(m_card, 1, rest, ease))
                    .Insert(delay, engine::Tween::Scale(m_card, 1, rest, ease))
                    .Call(
                        [this]
                        {
                            // Emptied before the call, so it runs once at most, and the callback
                            // may set a new one.
                            if (const ui::Action onShown = std::exchange(m_onShown, nullptr)) onShown();
                        })
                    .RealTime();
}

void PopupAnimation::PlayHide(ui::Action hideLogic, ui::Action onComplete)
{
    m_running.Kill();
    // Reading the flag also resets it: one hide without a motion, then they are animated again.
    if (!std::exchange(m_isNextHideAnimated, true))
    {
        hideLogic();
        return onComplete();
    }

    const engine::Ease ease = engine::Ease::InOutCubic;
    m_running = engine::Sequence(*this)
                    .Append(engine::Tween::Fade(m_backdrop, 0, m_hideSeconds, ease))
                    .Join(engine::Tween::Fade(m_card, 0, m_hideSeconds, ease))
                    .Join(engine::Tween::Scale(m_card, SmallCardScale, m_hideSeconds, ease))
                    .Call(std::move(hideLogic))
                    .Call(std::move(onComplete))
                    .RealTime();
}

} // namespace table

template struct engine::Registered<table::PopupAnimation>;
