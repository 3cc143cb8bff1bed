#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace sounds
{

/// A thing that rings when it is struck.
struct Struck
{
    /// One way in which it swings.
    struct Mode
    {
        double Ratio; ///< to the thing's pitch
        double Level;
        double Decay; ///< seconds until it has fallen to a third
    };

    double Pitch;
    double Contact; ///< seconds for which the striker touches it: the longer, the softer
    double Noise;   ///< how rough the touch is, 0 to 1
    std::vector<Mode> Modes;
};

/// A surface that something slides over: noise around a frequency that moves.
struct Brushed
{
    double From;
    double To;
    double Peak; ///< when it is loudest, as a share of its length
};

/// One strike or brush within a sound.
struct Part
{
    const Struck* Strike = nullptr;
    const Brushed* Brush = nullptr;
    double At = 0;
    double Length = 0; ///< of a brush
    double Pitch = 0;  ///< of a strike
    double Gain = 1;
};

struct Sound
{
    std::string Name;
    double Loudness;
    int Takes;
    bool IsTuned; ///< its takes differ in touch, not in pitch
    std::vector<Part> Parts;
};

/// What `recipes.json` says, which also explains its own words.
class Recipes
{
public:
    /// Throws and names what is wrong.
    explicit Recipes(const std::filesystem::path& file);
    Recipes(const Recipes&) = delete;
    Recipes& operator=(const Recipes&) = delete;

    const std::vector<Sound>& Sounds() const { return m_sounds; }

private:
    std::map<std::string, Struck> m_struck;
    std::map<std::string, Brushed> m_brushed;
    std::vector<Sound> m_sounds;
};

} // namespace sounds
