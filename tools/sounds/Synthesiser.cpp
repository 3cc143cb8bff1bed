/*
 * Computes sounds from recipes instead of playing recordings. Play lets each part of a sound add
 * its waves to one Tape, either as resonators excited by a short push or as filtered noise. The
 * sum then goes through a small room, a low cut and a trim of the quiet end, and is scaled to the
 * loudness asked for; that comes last, since each step before it changes the loudness. One Hand
 * serves all parts and draws from a single sequence, so adding, dropping or moving a draw changes
 * what comes after it.
 */
#include "Synthesiser.h"

#include "Loudness.h"

#include "engine/Random.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace sounds
{

namespace
{

constexpr double Pi = std::numbers::pi;
constexpr double LeadIn = 0.002;  // the encoder smears a hard beginning forwards
constexpr float Silence = 0.003f; // of the loudest sample

/// How far one take may be from another.
class Hand
{
public:
    // The take and then each letter of the name go into the seed, so renaming a sound changes its
    // takes too.
    Hand(const Sound& sound, int take)
        : m_isFree(sound.Takes > 1), m_isTuned(sound.IsTuned), m_chance(std::uint64_t(take))
    {
        for (const char letter : sound.Name)
            m_chance = engine::Random(m_chance.Next() + std::uint8_t(letter));
    }

    /// A factor around 1.
    double Vary(double by) { return m_isFree ? std::exp2(m_chance.Range(-1.0f, 1.0f) * by) : 1; }
    // Vary gives 2 to a power between -by and by: 0.2 leads to factors from 0.87 to 1.15. A tuned
    // sound keeps its pitch and draws nothing here.
    double VaryPitch(double by) { return m_isTuned ? 1 : Vary(by); }
    double VaryTouch(double by) { return Vary(m_isTuned ? 3 * by : by); } // all that tells its takes apart
    // Drawn for a sound of one take as well, which varies in nothing else.
    double Noise() { return m_chance.Range(-1.0f, 1.0f); }

private:
    bool m_isFree;
    bool m_isTuned;
    engine::Random m_chance;
};

// Sums all parts, so they may overlap. It grows by a quarter of a second beyond the place needed,
// and the zeros left at the end go in CutSilence. A place must not be negative.
class Tape
{
public:
    void Add(double at, double value)
    {
        const auto place = std::size_t(at);
        if (m_samples.size() <= place) m_samples.resize(place + SampleRate / 4);
        m_samples[place] += float(value);
    }
    Samples Take() { return std::move(m_samples); }

private:
    Samples m_samples;
};

/// The striker pushes softly and lets go again; each mode answers as a resonator.
void Strike(Tape& tape, const Part& part, double begin, Hand& hand)
{
    const Struck& struck = *part.Strike;
    // Two samples more, since a push of one would be just sin 0 and strike nothing.
    std::vector<double> push(std::size_t(struck.Contact * hand.VaryTouch(0.2) * SampleRate) + 2);
    for (std::size_t i = 0; i < push.size(); ++i)
    {
        const double wave = std::sin(Pi * double(i) / double(push.size()));
        // The squared wave averages one half, so this factor makes a push without noise sum to 1
        // however long it is: four samples of 0, 0.5, 1 and 0.5, times 2 / 4.
        push[i] = wave * wave * (1 + struck.Noise * 3 * hand.Noise()) * 2 / double(push.size());
    }

    const double pitch = part.Pitch * hand.VaryPitch(0.04), gain = part.Gain * hand.Vary(0.2);
    for (const Struck::Mode& mode : struck.Modes)
    {
        const double turn = 2 * Pi * pitch * mode.Ratio * hand.VaryPitch(0.015) / SampleRate;
        const double decay = std::exp(-1 / (mode.Decay * SampleRate));
        // A resonator answers a single pulse with a swing of 1 / sin(turn). The sine here cancels
        // that, so Level means the same for low and high modes.
        const double feed = std::sin(turn) * gain * mode.Level * hand.VaryTouch(0.35);
        double last = 0, beforeLast = 0;
        // After nine decay times e^-9 is left, about 0.0001 of the swing and far below Silence.
        const std::size_t length = push.size() + std::size_t(mode.Decay * 9 * SampleRate);
        for (std::size_t i = 0; i < length; ++i)
        {
            // Two poles at radius `decay` and angle `turn`: once the push is over, the mode rings
            // on from its last two values alone.
            const double next = 2 * decay * std::cos(turn) * last - decay * decay * beforeLast +
                                (i < push.size() ? push[i] * feed : 0);
            beforeLast = std::exchange(last, next);
            tape.Add(begin + double(i), next);
        }
    }
}

class BandPass
{
public:
    // A state variable filter whose two sums carry over between samples, which lets the frequency
    // glide. It has to stay below half the sample rate, where the tangent runs off to infinity.
    // The last factor brings the gain at the centre to 1.
    double operator()(double input, double frequency)
    {
        constexpr double Damping = 1.2;
        const double step = std::tan(Pi * frequency / SampleRate);
        const double high = (input - (Damping + step) * m_band - m_low) / (1 + step * (step + Damping));
        const double band = step * high + m_band;
        const double low = step * band + m_low;
        m_band = step * high + band;
        m_low = step * band + low;
        return band * Damping;
    }

private:
    double m_band = 0;
    double m_low = 0;
};

void Brush(Tape& tape, const Part& part, double begin, Hand& hand)
{
    const Brushed& brush = *part.Brush;
    const auto length = std::size_t(part.Length * hand.Vary(0.15) * SampleRate);
    const double pitch = hand.Vary(0.15), gain = part.Gain * hand.Vary(0.2);
    BandPass first, second;
    double grain = 0;
    for (std::size_t i = 0; i < length; ++i)
    {
        const double share = double(i) / double(length);
        // Up to 1 at Peak, then down towards 0. With a Peak of 0.25, shares of 0.125 and 0.625
        // both give 0.5, and the squared swell is one half. A Peak of 0 or 1 never gets to its
        // division by zero.
        const double rise = share < brush.Peak ? share / brush.Peak : (1 - share) / (1 - brush.Peak);
        const double swell = std::sin(Pi / 2 * rise);
        grain += (hand.Noise() - grain) * 0.01; // cloth is not even
        const double frequency = std::lerp(brush.From, brush.To, share) * pitch;
        const double noise = second(first(hand.Noise(), frequency), frequency);
        tape.Add(begin + double(i), noise * swell * swell * (1 + 5 * grain) * gain);
    }
}

/// The table and the things on it: it is over before anybody could call it an echo.
Samples InRoom(Samples dry)
{
    // Four delays of about 5 to 14 ms that feed each other. Their lengths are primes, so the
    // echoes seldom fall together.
    constexpr std::array<std::size_t, 4> Ways = {241, 367, 521, 683}; // samples
    constexpr double Wet = 0.07, Kept = 0.72, Dull = 0.45;
    std::array<std::vector<double>, 4> lines;
    for (std::size_t i = 0; i < lines.size(); ++i)
        lines[i].resize(Ways[i]);

    std::array<double, 4> heard{};
    dry.resize(dry.size() + SampleRate / 5);
    for (std::size_t i = 0; i < dry.size(); ++i)
    {
        // The place about to be overwritten holds what went in Ways[way] samples ago. Moving only
        // part of the way towards it dulls the echo a bit more each time round.
        for (std::size_t way = 0; way < lines.size(); ++way)
            heard[way] += (lines[way][i % Ways[way]] - heard[way]) * (1 - Dull);
        const double sum = heard[0] + heard[1] + heard[2] + heard[3];
        // Taking half the sum from each of four lines mixes them without changing their energy, so
        // Kept below 1 is what makes the room fade. This needs the dry sample, before the echo is
        // added to it below.
        for (std::size_t way = 0; way < lines.size(); ++way)
            lines[way][i % Ways[way]] = dry[i] + Kept * (heard[way] - sum / 2);
        dry[i] += float(Wet * (heard[0] - heard[1] + heard[2] - heard[3]));
    }
    return dry;
}

/// Small speakers can't play it, on large ones it booms.
void CutRumble(Samples& samples)
{
    // About 0.012: how far each average moves towards the sample, for a cut near 90 Hz. The second
    // works on what the first left, which makes the cut steeper.
    constexpr double Step = 2 * Pi * 90 / SampleRate;
    std::array<double, 2> slow{};
    for (float& sample : samples)
        for (double& low : slow)
        {
            low += (sample - low) * Step;
            sample -= float(low);
        }
}

// If no sample is above the limit, last.base() is the beginning and everything goes. Otherwise the
// last quarter fades to 0, so the cut can't click: of 400 samples the last 100 fade, halfway with
// a factor of 0.5.
void CutSilence(Samples& samples)
{
    const auto isHeard = [limit = Peak(samples) * Silence](float sample) { return std::abs(sample) > limit; };
    const auto last = std::find_if(samples.rbegin(), samples.rend(), isHeard);
    samples.erase(last.base(), samples.end());

    const std::size_t fade = samples.size() / 4;
    for (std::size_t i = 0; i < fade; ++i)
        samples[samples.size() - 1 - i] *= float(std::pow(std::sin(Pi / 2 * double(i) / double(fade)), 2));
}

} // namespace

Samples Play(const Sound& sound, int take)
{
    Hand hand(sound, take);
    Tape tape;
    for (const Part& part : sound.Parts)
    {
        // In samples: LeadIn alone makes 96.
        const double begin = (LeadIn + part.At * hand.Vary(0.06)) * SampleRate;
        if (part.Strike)
            Strike(tape, part, begin, hand);
        else
            Brush(tape, part, begin, hand);
    }

    Samples samples = InRoom(tape.Take());
    CutRumble(samples);
    CutSilence(samples);
    // From decibels to a factor: a sound 6 dB too quiet is multiplied by 2. Nothing limits the
    // peak here, so the caller has to look at it.
    const auto gain = float(std::pow(10.0, (sound.Loudness - LoudnessOf(samples)) / 20));
    for (float& sample : samples)
        sample *= gain;
    return samples;
}

} // namespace sounds
