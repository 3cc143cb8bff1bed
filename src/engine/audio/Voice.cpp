/*
 * Wraps one OpenAL source with a buffer of its own, filled from the clip on construction. The
 * calls go to OpenAL's current context, so that must exist first. Playing state and position are
 * not kept here but asked of the source each time.
 */
#include "engine/audio/Voice.h"

#include <AL/al.h>

namespace engine
{

Voice::Voice(const AudioClip& clip)
{
    alGenSources(1, &m_source);
    alGenBuffers(1, &m_buffer);
    const AudioSamples& samples = clip.Samples();
    alBufferData(m_buffer, AL_FORMAT_STEREO16, samples.LeftAndRight.data(),
        ALsizei(samples.LeftAndRight.size() * sizeof(std::int16_t)), samples.Rate);
    alSourcei(m_source, AL_BUFFER, ALint(m_buffer));
}

Voice::~Voice()
{
    // The source goes first, because OpenAL refuses to delete a buffer that is still attached to
    // one.
    alDeleteSources(1, &m_source);
    alDeleteBuffers(1, &m_buffer);
}

void Voice::Play()
{
    alSourcePlay(m_source);
}

void Voice::SetPaused(bool isPaused)
{
    if (isPaused)
        alSourcePause(m_source);
    else if (State() == AL_PAUSED)
        alSourcePlay(m_source);
}

bool Voice::IsOver() const
{
    return State() == AL_STOPPED;
}

int Voice::State() const
{
    // Stays as it is when the query fails, so a voice that got no source counts as over.
    ALint state = AL_STOPPED;
    alGetSourcei(m_source, AL_SOURCE_STATE, &state);
    return state;
}

double Voice::Seconds() const
{
    ALfloat seconds = 0;
    alGetSourcef(m_source, AL_SEC_OFFSET, &seconds);
    return seconds;
}

void Voice::SetVolume(float volume)
{
    alSourcef(m_source, AL_GAIN, volume);
}

void Voice::SetPitch(float pitch)
{
    alSourcef(m_source, AL_PITCH, pitch);
}

void Voice::SetLooping(bool isLooping)
{
    alSourcei(m_source, AL_LOOPING, isLooping);
}

} // namespace engine
