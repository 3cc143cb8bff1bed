/*
 * Shows progress as a ring with a text, and can count seconds up to a total on it. Play, the two
 * updates and enabling all go through Animate, which shows the present second and starts a tween
 * over the seconds left. Each step of it ends in ShowSeconds, which keeps m_seconds current, so a
 * new start goes on from there.
 */
#include "ui/controls/RoundedProgressBar.h"

#include "engine/Type.h"

namespace ui
{

void RoundedProgressBar::SetProgress(float progress)
{
    SetProgressValue(progress);
    // The fraction is cut off, so 0.999 still reads 99%.
    SetTextValue(fmt::format("{}%", int(progress * 100)));
}

void RoundedProgressBar::OnSizeChanged()
{
    if (!m_ring || !m_value) return; // not yet

    const engine::Vector2 size = Place().Size();
    const float scale = std::min(size.X, size.Y) / m_ring->Place().Size().X;
    m_ring->Place().SetScale(scale);
    m_value->Place().SetScale(scale);
}

void ProgressBarAnimation::Play(int totalSeconds, int startSeconds)
{
    m_totalSeconds = totalSeconds;
    m_seconds = float(startSeconds);
    m_isPlaying = true;
    Animate();
}

void ProgressBarAnimation::Stop()
{
    m_isPlaying = false;
    m_counting.Kill();
}

void ProgressBarAnimation::UpdateCurrentValue(int currentSeconds)
{
    // Set before Animate, so ShowSeconds sees no difference and raises nothing for the seconds
    // jumped over.
    m_seconds = float(currentSeconds);
    Animate();
}

void ProgressBarAnimation::UpdateMaximumValue(int totalSeconds)
{
    if (totalSeconds <= m_totalSeconds) return;

    m_totalSeconds = totalSeconds;
    Animate();
}

void ProgressBarAnimation::OnEnabled()
{
    if (m_isPlaying) Animate();
}

void ProgressBarAnimation::Animate()
{
    m_counting.Kill();
    ShowSeconds(m_seconds);
    const float left = float(m_totalSeconds) - m_seconds;
    if (!m_isPlaying || left <= 0 || !Owner().IsActive()) return;

    m_counting = engine::Tween::Value(
        m_seconds, float(m_totalSeconds), left, [this](float seconds) { ShowSeconds(seconds); },
        engine::Ease::Linear)
                     .RealTime()
                     .TiedTo(*this);
}

void ProgressBarAnimation::ShowSeconds(float seconds)
{
    const int before = int(m_seconds), now = int(seconds);
    m_seconds = seconds;
    if (m_totalSeconds > 0) m_target->SetProgressValue(seconds / float(m_totalSeconds));
    m_target->SetTextValue(std::to_string(now));
    // A step may pass several seconds, and each is told: from 2.9 to 5.1 raises 3, 4 and 5.
    for (int second = before + 1; second <= now; ++second)
        OnCurrentSeconds.Raise(second);
    if (now >= m_totalSeconds) m_isPlaying = false;
}

} // namespace ui

template struct engine::Registered<ui::RoundedProgressBar>;
template struct engine::Registered<ui::ProgressBarAnimation>;
