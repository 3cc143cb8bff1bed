#include "engine/draw/ShaderProgram.h"

#include "engine/draw/MaskTable.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include <stdexcept>

namespace engine
{

namespace
{

constexpr std::string_view VertexSource = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 box;    // place inside, half size
layout(location = 4) in vec2 edge;   // radius, softness
layout(location = 5) in uint maskSet;
layout(location = 6) in uvec2 kind;  // surface, additive
#ifdef COORDINATES
layout(location = 7) in mat3x4 more;
out mat3x4 coordinates;
#endif

uniform mat2 turn;
uniform vec2 move;
uniform float pixelsPerUnit;
uniform highp sampler2D masks;

out vec2 pagePlace;
out vec4 colour;
out vec2 inBox;
flat out vec2 halfBox;
flat out vec2 boxEdge;
#ifdef ALL
out vec2 inMask[MASKS];
flat out int surface;
flat out vec3 maskShape[MASKS];      // half size, radius
#endif

void main()
{
    pagePlace = uv;
    colour = vec4(tint.rgb * tint.a, kind.y == 0u ? tint.a : 0.0);
    inBox = box.xy * pixelsPerUnit;
    halfBox = box.zw * pixelsPerUnit;
    boxEdge = edge * pixelsPerUnit;

#ifdef COORDINATES
    coordinates = more;
#endif

#ifdef ALL
    surface = int(kind.x);
    ivec2 texel = ivec2(maskSet % SETS_PER_ROW * uint(3 * MASKS), maskSet / SETS_PER_ROW);
    for (int i = 0; i < MASKS; ++i)
    {
        vec4 maskTurn = texelFetch(masks, texel, 0);
        vec4 maskMoveAndSize = texelFetch(masks, texel + ivec2(1, 0), 0);
        float maskRadius = texelFetch(masks, texel + ivec2(2, 0), 0).x;
        vec2 place = maskTurn.xy * position.x + maskTurn.zw * position.y + maskMoveAndSize.xy;
        inMask[i] = place * pixelsPerUnit;
        maskShape[i] = vec3(maskMoveAndSize.zw, maskRadius) * pixelsPerUnit;
        texel.x += 3;
    }
#endif
    gl_Position = vec4(turn * position + move, 0.0, 1.0);
}
)";

constexpr std::string_view FragmentSource = R"(
in vec2 pagePlace;
in vec4 colour;
in vec2 inBox;
flat in vec2 halfBox;
flat in vec2 boxEdge;
#ifdef ALL
in vec2 inMask[MASKS];
flat in int surface;
flat in vec3 maskShape[MASKS];
#endif

uniform sampler2D page;
uniform sampler2D letters;
uniform float leastFactor;           // 1 where alpha is multiplied into the page's colours already

out vec4 result;

// How far a place lies outside of a rounded box, in pixels.
float outside(vec2 place, vec2 halfSize, float radius)
{
    vec2 beyond = abs(place) - halfSize + radius;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
}

// Less than half a step between two colours, fixed to the screen: it hides the bands of large gradients, and
// changes no plain colour.
float grain()
{
    return (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) * 0.98 / 255.0;
}

// A little sharper than the device would choose: pictures at half their size look soft otherwise.
vec4 fromPage()
{
    vec4 picture = texture(page, pagePlace, -0.5);
    picture.rgb *= max(picture.a, leastFactor);
    return picture;
}

#if defined(PICTURES)
void main()
{
    result = Shade(fromPage(), colour);
    result.rgb += grain();
}
#elif defined(BOXES)
void main()
{
    result = Shade(vec4(1.0), colour) * clamp(0.5 - outside(inBox, halfBox, boxEdge.x), 0.0, 1.0);
    result.rgb += grain();
}
#else
void main()
{
    vec4 picture = vec4(1.0);
    float cover = 1.0;
    if (surface == LETTER)
    {
        float inside = (texture(letters, pagePlace).r - 0.502) * halfBox.x + boxEdge.x;
        cover = clamp(inside / max(boxEdge.y, 1.0) + 0.5, 0.0, 1.0);
    }
    else
    {
        if (surface == PICTURE) picture = fromPage();
        float beyond = outside(inBox, halfBox, boxEdge.x);
        if (boxEdge.y > 0.0) cover = 1.0 - smoothstep(-boxEdge.y, boxEdge.y, beyond);
        else if (halfBox.x > 0.0) cover = clamp(0.5 - beyond, 0.0, 1.0);
    }
    float seen = 1.0;
    for (int i = 0; i < MASKS; ++i)
        seen = min(seen, 0.5 - outside(inMask[i], maskShape[i].xy, maskShape[i].z));
    result = Shade(picture, colour) * cover * max(seen, 0.0);
    if (surface != LETTER) result.rgb += grain();
}
#endif
)";

std::uint32_t Compile(GLenum kind, const Shader& shader, const std::string& source)
{
    const std::uint32_t name = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(name, 1, &text, nullptr);
    glCompileShader(name);
    int isCompiled = 0;
    glGetShaderiv(name, GL_COMPILE_STATUS, &isCompiled);
    if (isCompiled) return name;

    std::string faults(2000, ' ');
    int length = 0;
    glGetShaderInfoLog(name, int(faults.size()), &length, faults.data());
    glDeleteShader(name);
    throw std::runtime_error(fmt::format("Shader {}: {}", shader.Name, faults.substr(0, length)));
}

} // namespace

ShaderProgram::ShaderProgram(const Shader& shader, Kind kind) : m_name(glCreateProgram())
{
    constexpr const char* Kinds[] = {"ALL", "PICTURES", "BOXES"};
    const std::string head = fmt::format(
        "#version 300 es\n"
        "precision highp float;\nprecision highp int;\n"
        "#define {}\n#define MASKS {}\n#define SETS_PER_ROW {}u\n#define PICTURE {}\n#define LETTER {}\n",
        Kinds[int(kind)], MaskTable::MasksPerSet, MaskTable::SetsPerRow, int(Surface::Picture),
        int(Surface::Letter));
    const char* vertexHead = shader.TakesCoordinates ? "#define COORDINATES\n" : "";
    const char* fragmentHead = shader.TakesCoordinates ? "in mat3x4 coordinates;\n" : "";
    for (const std::uint32_t part :
        {Compile(GL_VERTEX_SHADER, shader, fmt::format("{}{}{}", head, vertexHead, VertexSource)),
            Compile(GL_FRAGMENT_SHADER, shader,
                fmt::format("{}{}{}\n{}", head, fragmentHead, shader.Source, FragmentSource))})
    {
        glAttachShader(m_name, part);
        glDeleteShader(part);
    }
    glLinkProgram(m_name);

    m_turn = Place("turn");
    m_move = Place("move");
    m_pixelsPerUnit = Place("pixelsPerUnit");
    m_leastFactor = Place("leastFactor");
    FindColours();
    glUseProgram(m_name);
    glUniform1i(Place("page"), PageUnit);
    glUniform1i(Place("letters"), LettersUnit);
    glUniform1i(Place("masks"), MasksUnit);
}

ShaderProgram::~ShaderProgram()
{
    glDeleteProgram(m_name);
}

int ShaderProgram::Place(const char* uniform) const
{
    return glGetUniformLocation(m_name, uniform);
}

void ShaderProgram::FindColours()
{
    int count = 0;
    glGetProgramiv(m_name, GL_ACTIVE_UNIFORMS, &count);
    for (int i = 0; i < count; ++i)
    {
        char name[100];
        int size = 0;
        GLenum type = 0;
        glGetActiveUniform(m_name, std::uint32_t(i), sizeof(name), nullptr, &size, &type, name);
        // No other uniform has this type.
        if (type == GL_FLOAT_VEC4) m_colours.emplace_back(name, Place(name));
    }
}

void ShaderProgram::Use(const Matrix& toClip, float pixelsPerUnit, const Material* material) const
{
    glUseProgram(m_name);
    const float turn[] = {toClip.A, toClip.B, toClip.C, toClip.D};
    glUniformMatrix2fv(m_turn, 1, GL_FALSE, turn);
    glUniform2f(m_move, toClip.X, toClip.Y);
    glUniform1f(m_pixelsPerUnit, pixelsPerUnit);
    for (const auto& [name, place] : m_colours)
    {
        const Colour colour = material->GetColour(name);
        glUniform4f(place, colour.R, colour.G, colour.B, colour.A);
    }
}

void ShaderProgram::SetStraightAlpha(bool isStraight) const
{
    glUniform1f(m_leastFactor, isStraight ? 0 : 1);
}

} // namespace engine
