#include "Loudness.h"

#include "Synthesiser.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

namespace sounds
{

namespace
{

struct Filter
{
    double B0, B1, B2, A1, A2;
    double Past1 = 0, Past2 = 0;

    double operator()(double input)
    {
        const double output = B0 * input + Past1;
        Past1 = B1 * input - A1 * output + Past2;
        Past2 = B2 * input - A2 * output;
        return output;
    }
};

} // namespace

double LoudnessOf(std::span<const float> samples)
{
    static_assert(SampleRate == 48000, "the standard gives its numbers for this rate");
    Filter head{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
    Filter bass{1, -2, 1, -1.99004745483398, 0.99007225036621};
    constexpr std::size_t Window = SampleRate / 5;

    std::vector<double> power(samples.size());
    double sum = 0, loudest = 0;
    for (std::size_t i = 0; i < samples.size(); ++i)
    {
        power[i] = std::pow(bass(head(samples[i])), 2);
        sum += power[i] - (i < Window ? 0 : power[i - Window]);
        loudest = std::max(loudest, sum);
    }
    return 10 * std::log10(loudest / Window) - 0.691;
}

double LossOnPhone(std::span<const float> samples)
{
    const double turn = std::tan(std::numbers::pi * 500 / SampleRate), damping = std::numbers::sqrt2 * turn;
    const double norm = 1 / (1 + damping + turn * turn);
    Filter speaker{norm, -2 * norm, norm, 2 * (turn * turn - 1) * norm, (1 - damping + turn * turn) * norm};
    std::vector<float> heard(samples.size());
    std::ranges::transform(samples, heard.begin(), [&](float sample) { return float(speaker(sample)); });
    return LoudnessOf(samples) - LoudnessOf(heard);
}

float Peak(std::span<const float> samples)
{
    float peak = 0;
    for (const float sample : samples)
        peak = std::max(peak, std::abs(sample));
    return peak;
}

} // namespace sounds
