#include "engine/audio/AudioOutput.h"

#include "engine/Alarm.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <SDL.h>

#include <array>
#include <cmath>

namespace engine
{

namespace
{

constexpr double FadeSeconds = 0.1; // a device takes new volumes over smoothly, within two of its buffers
/// Pairs of samples, 11 ms: a tap is heard when it is seen. A device that would leave gaps takes longer ones.
constexpr std::uint16_t ShortestBuffer = 512;
/// When the clock makes a leap, all but long music is over after this time, and nobody waits for hours.
constexpr double LongestLeap = 60;

} // namespace

AudioOutput::AudioOutput() : m_renderedUntil(m_host.WorldClock().Seconds())
{
    constexpr std::array Attributes = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
        ALC_FLOAT_SOFT, ALC_FREQUENCY, Rate, 0};
    m_device = alcLoopbackOpenDeviceSOFT(nullptr);
    m_context = alcCreateContext(m_device, Attributes.data());
    alcMakeContextCurrent(m_context);
    m_frameBegan = m_host.StageReached.Subscribe(
        [this](Host::Stage stage)
        {
            if (stage == Host::Stage::Messages) Advance();
        });
}

AudioOutput::~AudioOutput()
{
    if (m_speakers) SDL_CloseAudioDevice(m_speakers);
    m_fading.clear();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(m_context);
    alcCloseDevice(m_device);
}

void AudioOutput::OpenSpeakers()
{
    SDL_AudioSpec wanted{};
    wanted.freq = Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = ShortestBuffer;
    wanted.userdata = m_device;
    wanted.callback = [](void* device, std::uint8_t* samples, int size)
    { alcRenderSamplesSOFT(static_cast<ALCdevice*>(device), samples, size / int(2 * sizeof(float))); };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        m_speakers = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, SDL_AUDIO_ALLOW_SAMPLES_CHANGE);
    if (m_speakers)
        SDL_PauseAudioDevice(m_speakers, 0);
    else
        LogWarning("There are no speakers: sounds are played into nothing");
}

void AudioOutput::FadeAway(std::unique_ptr<Voice> voice)
{
    voice->SetVolume(0);
    m_fading.push_back({std::move(voice), m_host.WorldClock().Seconds() + FadeSeconds});
}

void AudioOutput::Advance()
{
    const double now = m_host.WorldClock().Seconds();
    if (!m_speakers)
    {
        const double from = std::max(m_renderedUntil, now - LongestLeap);
        Render(std::llround(now * Rate) - std::llround(from * Rate));
        m_renderedUntil = now;
    }
    std::erase_if(m_fading, [&](const Fading& fading) { return now >= fading.Until; });
    if (!m_fading.empty()) m_host.State<Alarm>().RingIn(FadeSeconds);
}

void AudioOutput::Render(std::int64_t count)
{
    std::array<float, 2048> samples;
    while (count > 0)
    {
        const auto pairs = std::min<std::int64_t>(count, samples.size() / 2);
        alcRenderSamplesSOFT(m_device, samples.data(), ALCsizei(pairs));
        Rendered.Raise(std::span(samples).first(std::size_t(pairs) * 2));
        count -= pairs;
    }
}

} // namespace engine
