#pragma once

#include "engine/Math.h"
#include "engine/draw/Material.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace engine
{

/// A shader as the graphics device runs it, inside what all shaders share: boxes, masks and letters.
class ShaderProgram
{
public:
    /// Where it finds its textures.
    enum Unit
    {
        PageUnit,
        LettersUnit,
        MasksUnit,
    };

    /// Which surfaces it can draw. Those that cover most of the screen need little, and their own program
    /// takes less than half the time for each pixel.
    enum class Kind : std::uint8_t
    {
        All,
        Pictures, ///< without boxes and masks
        Boxes,    ///< plain ones without soft edges and masks
    };

    ShaderProgram(const Shader& shader, Kind kind);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;
    ShaderProgram& operator=(const ShaderProgram&) = delete;

    /// `toClip` leads from the world to the device's own space, -1 to 1.
    void Use(const Matrix& toClip, float pixelsPerUnit, const Material* material) const;
    /// Whether alpha must be multiplied into the page's colours.
    void SetStraightAlpha(bool isStraight) const;

private:
    int Place(const char* uniform) const;
    void FindColours();

    std::uint32_t m_name;
    int m_turn;
    int m_move;
    int m_pixelsPerUnit;
    int m_leastFactor;
    /// What a material sets, by name.
    std::vector<std::pair<std::string, int>> m_colours;
};

} // namespace engine
