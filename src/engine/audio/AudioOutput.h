#pragma once

#include "engine/Event.h"
#include "engine/Host.h"
#include "engine/audio/Voice.h"

#include <memory>
#include <span>
#include <vector>

struct ALCcontext_struct;
struct ALCdevice_struct;

namespace engine
{

/// Where all that is played comes together; one for each host, `State<AudioOutput>()`. Unless it is given
/// speakers, it plays into nothing as fast as the host's clock moves: sounds end in time all the same.
class AudioOutput
{
public:
    static constexpr int Rate = 48000;

    AudioOutput();
    ~AudioOutput();
    AudioOutput(const AudioOutput&) = delete;
    AudioOutput& operator=(const AudioOutput&) = delete;

    /// From then on the speakers take what is played, when they need it. A device without any goes on playing
    /// into nothing.
    void OpenSpeakers();

    /// What is played into nothing: left and right by turns, `Rate` pairs a second.
    Event<AudioOutput, std::span<const float>> Rendered;

    std::unique_ptr<Voice> MakeVoice(const AudioClip& clip) { return std::make_unique<Voice>(clip); }
    /// Ends it without the click of a sudden silence.
    void FadeAway(std::unique_ptr<Voice> voice);

private:
    struct Fading
    {
        std::unique_ptr<Voice> Sound;
        double Until;
    };

    void Advance();
    void Render(std::int64_t count);

    Host& m_host = Host::Current();
    ALCdevice_struct* m_device = nullptr;
    ALCcontext_struct* m_context = nullptr;
    std::uint32_t m_speakers = 0; ///< SDL's number for them
    double m_renderedUntil;
    std::vector<Fading> m_fading;
    Subscription m_frameBegan;
};

} // namespace engine
