#pragma once

#include "engine/Math.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine
{

/// How a surface gets its colour. `Source` is GLSL: colours as `uniform vec4`, and a function
///
///     vec4 Shade(vec4 picture, vec4 tint)
///
/// that makes the colour shown from the picture's (white where there is none) and the vertex's, all with
/// alpha multiplied in. Boxes, masks and letters come by themselves.
struct Shader
{
    std::string Name;
    std::string Source;
    /// Its surfaces are meshes that bring `MoreCoordinates`.
    bool TakesCoordinates = false;

    static const Shader Plain;
    static const Shader Additive;
    /// Times `_Color1`, then overlaid with `_Color2`, each as far as its alpha says.
    static const Shader MultiplyThenOverlay;

    /// One of the above; throws when there is none of this name.
    static const Shader& Find(std::string_view name);
};

/// A shader with colours for its uniforms. A copy is a material of its own.
class Material
{
public:
    explicit Material(const Shader& shader) : m_shader(&shader) {}

    const Shader& UsedShader() const { return *m_shader; }
    /// Transparent black when never set.
    Colour GetColour(std::string_view name) const;
    void SetColour(std::string_view name, const Colour& colour);

private:
    const Shader* m_shader;
    std::vector<std::pair<std::string, Colour>> m_colours;
};

} // namespace engine
