/*
 * Each Play makes a fresh voice in the host's AudioOutput, and Stop hands it back there to fade
 * out. The settings are kept in fields and so outlast the voices. A setter changes the current
 * voice at once, and Play applies them all to the next one.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioOutput.h"

namespace engine
{

void AudioSource::SetLooping(bool isLooping)
{
    m_isLooping = isLooping;
    ApplySettings();
}

void AudioSource::SetVolume(float volume)
{
    m_volume = volume;
    ApplySettings();
}

void AudioSource::SetPitch(float pitch)
{
    m_pitch = pitch;
    ApplySettings();
}

void AudioSource::SetMuted(bool isMuted)
{
    m_isMuted = isMuted;
    ApplySettings();
}

void AudioSource::ApplySettings()
{
    if (!m_voice) return;
    m_voice->SetVolume(m_isMuted ? 0 : m_volume);
    m_voice->SetPitch(m_pitch);
    m_voice->SetLooping(m_isLooping);
}

void AudioSource::Play(double delay)
{
    Stop();
    if (!m_clip || !IsActiveAndEnabled()) return;

    // Made before the delay begins, so that IsPlaying is already true while it runs.
    m_voice = GetHost().State<AudioOutput>().MakeVoice(*m_clip);
    ApplySettings();
    if (delay > 0)
        m_delay = StartRoutine(PlayLater(delay));
    else
        m_voice->Play();
}

Routine AudioSource::PlayLater(double delay)
{
    co_await RealSeconds(delay);
    m_voice->Play();
}

void AudioSource::Stop()
{
    // A delay left running would wake PlayLater when the voice is gone.
    m_delay.Stop();
    if (m_voice) GetHost().State<AudioOutput>().FadeAway(std::move(m_voice));
}

} // namespace engine
