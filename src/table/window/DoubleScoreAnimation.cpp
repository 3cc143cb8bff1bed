#include "table/window/DoubleScoreAnimation.h"

#include "engine/Type.h"

namespace table
{

namespace
{

constexpr float SmallCardScale = 0.75f;
constexpr float ShowDuration = 0.25f; // seconds
constexpr float HideDuration = 0.4f;

} // namespace

void DoubleScoreAnimation::OnEnabled()
{
    m_running.Kill();
    Set(1);
}

void DoubleScoreAnimation::Set(float share)
{
    m_card->SetOpacity(share);
    m_card->Place().SetScale(engine::Lerp(SmallCardScale, 1, share));
}

void DoubleScoreAnimation::PlayShow(ui::Action showLogic, ui::Action onComplete)
{
    showLogic();
    m_running.Kill();
    Set(0);
    m_onShown = std::move(onComplete);

    const engine::Ease ease = engine::Ease::InOutCubic;
    m_running = engine::Sequence(*this)
                    .Append(engine::Tween::Fade(m_card, 1, ShowDuration, ease))
                    .Join(engine::Tween::Scale(m_card, 1, ShowDuration, ease))
                    .Call(
                        [this]
                        {
                            if (const ui::Action onShown = std::exchange(m_onShown, nullptr)) onShown();
                        })
                    .RealTime();
}

void DoubleScoreAnimation::PlayHide(ui::Action hideLogic, ui::Action onComplete)
{
    m_running.Kill();
    const engine::Ease ease = engine::Ease::InOutCubic;
    m_running = engine::Sequence(*this)
                    .Append(engine::Tween::Fade(m_card, 0, HideDuration, ease))
                    .Join(engine::Tween::Scale(m_card, SmallCardScale, HideDuration, ease))
                    .Call(std::move(hideLogic))
                    .Call(std::move(onComplete))
                    .RealTime();
}

} // namespace table

template struct engine::Registered<table::DoubleScoreAnimation>;
