/*
 * Renders each take of each recipe to an Ogg file in the given folder and prints a table row for
 * it. A peak that is too high doesn't stop the run: the other files are still written and listed,
 * and only then does it end with 1, as it does after an exception. Wrong arguments end it with 2.
 */
#include "Loudness.h"
#include "OggFile.h"
#include "Recipes.h"
#include "Synthesiser.h"

#include <fmt/format.h>

#include <cmath>
#include <cstdio>

/// Makes all sounds anew and lists what to judge them by.
int main(int count, char** arguments)
{
    if (count != 3)
    {
        fmt::print(stderr, "usage: sounds RECIPES.json FOLDER\n");
        return 2;
    }
    try
    {
        const std::filesystem::path folder = arguments[2];
        std::filesystem::create_directories(folder);
        fmt::print(
            "{:34}{:>8}{:>10}{:>10}{:>8}{:>8}\n", "file", "seconds", "loudness", "on phone", "peak", "bytes");
        bool isDistorted = false;
        const sounds::Recipes recipes(arguments[1]);
        for (const sounds::Sound& sound : recipes.Sounds())
        {
            for (int take = 1; take <= sound.Takes; ++take)
            {
                // Only sounds of several takes get a number, counted from 1.
                const auto name = sound.Takes == 1 ? sound.Name : fmt::format("{}{}", sound.Name, take);
                const auto path = folder / (name + ".ogg");
                const sounds::Samples samples = sounds::Play(sound, take);
                sounds::WriteOggFile(path, samples);
                const float peak = sounds::Peak(samples);
                // Just noted, so that the table is complete before the run fails. In its decibels
                // a peak of 1 is 0.0 and one of 0.5 is -6.0.
                isDistorted |= peak >= 1;
                fmt::print("{:34}{:8.3f}{:10.1f}{:10.1f}{:8.1f}{:8}\n", path.filename().string(),
                    double(samples.size()) / sounds::SampleRate, sounds::LoudnessOf(samples),
                    -sounds::LossOnPhone(samples), 20 * std::log10(peak), std::filesystem::file_size(path));
            }
        }
        if (isDistorted) throw std::runtime_error("a peak above 0 is cut off: make that sound quieter");
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    return 0;
}
