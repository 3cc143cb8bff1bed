#include "engine/draw/Material.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace engine
{

const Shader Shader::Plain{"Plain", "vec4 Shade(vec4 picture, vec4 tint) { return picture * tint; }"};

const Shader Shader::Additive{"Mobile/Particles/Additive",
    "vec4 Shade(vec4 picture, vec4 tint) { return vec4(picture.rgb * tint.rgb, 0.0); }"};

const Shader Shader::MultiplyThenOverlay{"UI/DefaultMultiplyThenOverlay", R"(
uniform vec4 _Color1;
uniform vec4 _Color2;

vec4 Shade(vec4 picture, vec4 tint)
{
    vec4 tinted = picture * tint;
    vec3 colour = tinted.rgb / max(tinted.a, 0.001) * mix(vec3(1.0), _Color1.rgb, _Color1.a);
    vec3 darker = 2.0 * colour * _Color2.rgb;
    vec3 lighter = 1.0 - 2.0 * (1.0 - colour) * (1.0 - _Color2.rgb);
    colour = mix(colour, mix(darker, lighter, step(0.5, colour)), _Color2.a);
    return vec4(colour * tinted.a, tinted.a);
})"};

const Shader& Shader::Find(std::string_view name)
{
    for (const Shader* shader : {&Plain, &Additive, &MultiplyThenOverlay})
        if (shader->Name == name) return *shader;
    throw std::runtime_error(fmt::format("There is no shader {}", name));
}

Colour Material::GetColour(std::string_view name) const
{
    const auto found = std::ranges::find(m_colours, name, &std::pair<std::string, Colour>::first);
    return found == m_colours.end() ? Colour{0, 0, 0, 0} : found->second;
}

void Material::SetColour(std::string_view name, const Colour& colour)
{
    const auto found = std::ranges::find(m_colours, name, &std::pair<std::string, Colour>::first);
    if (found == m_colours.end())
        m_colours.emplace_back(name, colour);
    else
        found->second = colour;
}

} // namespace engine
