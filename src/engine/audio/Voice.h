#pragma once

#include "engine/audio/AudioClip.h"

namespace engine
{

/// One clip, made by an output to be played once or in a loop. When there are more than the output can mix,
/// it is over at once.
class Voice
{
public:
    explicit Voice(const AudioClip& clip);
    ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    void Play();
    void SetPaused(bool isPaused);
    /// False also before it was played.
    bool IsOver() const;
    /// Into the clip.
    double Seconds() const;

    void SetVolume(float volume);
    void SetPitch(float pitch);
    void SetLooping(bool isLooping);

private:
    int State() const;

    unsigned m_buffer = 0;
    unsigned m_source = 0;
};

} // namespace engine
