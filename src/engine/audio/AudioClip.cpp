/*
 * Unpacks Ogg Vorbis bytes held in memory into 16-bit stereo. A clip made from such bytes keeps
 * them packed until Samples is first called, which decodes and then drops them. DecodeOgg throws
 * on bad input; Samples turns that into a log entry and an empty sound.
 */
#include "engine/audio/AudioClip.h"

#include "engine/Log.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>

namespace engine
{

namespace
{

constexpr long HighestRate = 192'000;
constexpr std::size_t MostSamples = 600 * 48'000; // a few bytes of silence may stand for hours

std::size_t ReadOggBytes(void* target, std::size_t size, std::size_t count, void* source)
{
    // The view is also the read position: once it is empty, 0 is returned, which is the end of the
    // file.
    auto& rest = *static_cast<std::string_view*>(source);
    const std::size_t taken = std::min(size * count, rest.size());
    std::memcpy(target, rest.data(), taken);
    rest.remove_prefix(taken);
    return taken / size;
}

std::int16_t ToSample(float value)
{
    // 0.5 becomes 16383.5, rounded to 16384; what is beyond full level is cut off, as it would not
    // fit into 16 bits.
    return std::int16_t(std::lround(std::clamp(value, -1.0f, 1.0f) * 32767));
}

} // namespace

AudioSamples DecodeOgg(std::string_view ogg)
{
    OggVorbis_File opened;
    if (ov_open_callbacks(&ogg, &opened, nullptr, 0, {ReadOggBytes, nullptr, nullptr, nullptr}) != 0)
        throw std::runtime_error("not an Ogg Vorbis file");
    const std::unique_ptr<OggVorbis_File, int (*)(OggVorbis_File*)> file(&opened, ov_clear);

    AudioSamples samples;
    const long rate = ov_info(&opened, -1)->rate;
    if (rate > HighestRate) throw std::runtime_error("a damaged sound");
    samples.Rate = int(rate);
    float** channels = nullptr;
    while (const long count = ov_read_float(&opened, &channels, 4096, nullptr))
    {
        // The limit counts pairs, not seconds: 28,800,000 last ten minutes at 48,000 a second, but
        // twenty at 24,000.
        if (count < 0 || samples.LeftAndRight.size() / 2 > MostSamples)
            throw std::runtime_error("a damaged sound");

        const float* left = channels[0];
        // A single channel goes to both sides. The number is asked for with each block, since
        // chained streams may differ in it.
        const float* right = channels[ov_info(&opened, -1)->channels > 1 ? 1 : 0];
        for (long i = 0; i < count; ++i)
        {
            samples.LeftAndRight.push_back(ToSample(left[i]));
            samples.LeftAndRight.push_back(ToSample(right[i]));
        }
    }
    return samples;
}

const AudioSamples& AudioClip::Samples() const
{
    if (m_ogg.empty()) return m_samples;

    try
    {
        m_samples = DecodeOgg(m_ogg);
    }
    catch (...)
    {
        LogCurrentException("A sound stays silent");
    }
    // Emptied after a failure as well, so a damaged clip is tried and logged only once.
    m_ogg = {};
    return m_samples;
}

} // namespace engine
