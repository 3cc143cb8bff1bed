#include "Recipes.h"

#include <nlohmann/json.hpp>

#include <cmath>
#include <fstream>
#include <stdexcept>

namespace sounds
{

namespace
{

using Json = nlohmann::ordered_json;

constexpr double Milliseconds = 1e-3;

/// A number of hertz, or a note such as "C5" or "Bb3".
double PitchOf(const Json& json)
{
    if (json.is_number()) return json;

    const std::string name = json;
    const std::string_view letters = "C D EF G A B";
    const auto step = name.size() < 2 ? letters.npos : letters.find(name[0]);
    if (step == letters.npos || name[0] == ' ') throw std::runtime_error("no such note: " + name);
    if (name[1] == '#') throw std::runtime_error("write it as a flat: " + name);
    const int flat = name[1] == 'b';
    const int octave = name.back() - '0';
    return 440 * std::exp2((int(step) - flat - 9) / 12.0 + octave - 4);
}

Struck ReadStruck(const Json& json)
{
    Struck struck{
        PitchOf(json.at("pitch")), json.at("contact").get<double>() * Milliseconds, json.at("noise"), {}};
    for (const auto& [ratio, level, decay] : json.at("modes").get<std::vector<std::array<double, 3>>>())
        struck.Modes.push_back({ratio, level, decay * Milliseconds});
    return struck;
}

} // namespace

Recipes::Recipes(const std::filesystem::path& file)
{
    std::ifstream stream(file);
    const Json json = Json::parse(stream, nullptr, true, true);

    for (const auto& [name, struck] : json.at("struck").items())
        m_struck.emplace(name, ReadStruck(struck));
    for (const auto& [name, brushed] : json.at("brushed").items())
        m_brushed.emplace(name, Brushed{brushed.at("from"), brushed.at("to"), brushed.at("peak")});

    for (const auto& [name, recipe] : json.at("sounds").items())
    {
        Sound sound{name, recipe.at("loudness"), recipe.value("takes", 1), recipe.value("tuned", false), {}};
        for (const Json& line : recipe.at("parts"))
        {
            Part part;
            part.At = line.at("at").get<double>() * Milliseconds;
            part.Gain = std::pow(10.0, line.value("level", 0.0) / 20);
            if (line.contains("strike"))
            {
                part.Strike = &m_struck.at(line["strike"]);
                part.Pitch = line.contains("pitch") ? PitchOf(line["pitch"]) : part.Strike->Pitch;
            }
            else
            {
                part.Brush = &m_brushed.at(line.at("brush"));
                part.Length = line.at("length").get<double>() * Milliseconds;
            }
            sound.Parts.push_back(part);
        }
        m_sounds.push_back(std::move(sound));
    }
}

} // namespace sounds
