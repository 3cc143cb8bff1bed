#pragma once

#include "engine/Event.h"
#include "engine/Tween.h"
#include "engine/canvas/Text.h"
#include "ui/controls/ProgressRing.h"

namespace ui
{

/// A ring that fills up around a text, which says how full it is or anything else. Both are as large as their
/// object, whoever gives it its size.
class RoundedProgressBar final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Ring", &RoundedProgressBar::m_ring);
        type("Value", &RoundedProgressBar::m_value);
    }

    /// Says the whole percents, too.
    void SetProgress(float progress);
    void SetProgressValue(float progress) { m_ring->SetProgress(progress); }
    void SetTextValue(const std::string& text) { m_value->SetText(text); }
    void OnSizeChanged() override;

protected:
    void OnCreated() override { OnSizeChanged(); }

private:
    engine::ObjectRef<ProgressRing> m_ring;
    engine::ObjectRef<engine::Text> m_value;
};

/// Counts seconds of real time on a ring, which is full at the end. It rests while it isn't seen.
class ProgressBarAnimation final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Target", &ProgressBarAnimation::m_target); }

    /// While it counts, only the numbers change.
    void Play(int totalSeconds, int startSeconds);
    void Stop();
    bool IsPlay() const { return m_isPlaying; }
    void UpdateCurrentValue(int currentSeconds);
    /// One that isn't larger is ignored.
    void UpdateMaximumValue(int totalSeconds);

    engine::Event<ProgressBarAnimation, int> OnCurrentSeconds;

protected:
    void OnEnabled() override;
    void OnDisabled() override { m_counting.Kill(); }

private:
    void Animate();
    void ShowSeconds(float seconds);

    engine::ObjectRef<RoundedProgressBar> m_target;
    float m_seconds = 0; ///< on their way to the next whole one
    int m_totalSeconds = 0;
    bool m_isPlaying = false;
    engine::Tween m_counting;
};

} // namespace ui
