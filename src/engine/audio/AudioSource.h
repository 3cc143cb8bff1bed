#pragma once

#include "engine/Component.h"
#include "engine/audio/Voice.h"

#include <memory>

namespace engine
{

/// Plays one clip at a time. It falls silent with its object, and holds its breath while the program is
/// paused.
class AudioSource final : public Component, public IPauseChanged
{
public:
    /// For the next `Play`. Null plays nothing.
    void SetClip(std::shared_ptr<const AudioClip> clip) { m_clip = std::move(clip); }
    void SetLooping(bool isLooping);

    float Volume() const { return m_volume; }
    /// 0 to 1, where 1 is the clip as it is.
    void SetVolume(float volume);
    /// 2 is an octave up, and twice as fast.
    void SetPitch(float pitch);
    /// A muted source plays on unheard.
    void SetMuted(bool isMuted);

    /// From the clip's beginning, after a delay in seconds of real time.
    void Play(double delay = 0);
    void Stop();
    /// From the call of `Play` on, also during its delay.
    bool IsPlaying() const { return m_voice && !m_voice->IsOver(); }
    /// How far it is in the clip.
    double Position() const { return m_voice ? m_voice->Seconds() : 0; }

protected:
    void OnDisabled() override { Stop(); }
    void OnPauseChanged(bool isPaused) override
    {
        if (m_voice) m_voice->SetPaused(isPaused);
    }

private:
    Routine PlayLater(double delay);
    void ApplySettings();

    std::shared_ptr<const AudioClip> m_clip;
    float m_volume = 1;
    float m_pitch = 1;
    bool m_isLooping = false;
    bool m_isMuted = false;
    RoutineHandle m_delay;
    std::unique_ptr<Voice> m_voice;
};

} // namespace engine
