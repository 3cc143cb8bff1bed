#include "engine/draw/Shapes.h"

#include "engine/draw/Texture.h"
#include "engine/draw/Vertex.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine
{

namespace
{

/// Room for the soft outer half of an edge, which is a pixel wide, and a pixel is less than a unit.
constexpr float EdgeRoom = 1;

/// Places in a box as shares of its size, from its lower left corner.
struct Frame
{
    const Matrix& ToWorld;
    const Rect& Box;
    Rect Uv;
    Colour32 Tint;

    Vertex At(Vector2 share) const
    {
        Vertex vertex;
        vertex.Position = ToWorld * (Box.Min() + share * Box.Size());
        vertex.Uv = {Uv.X + share.X * Uv.Width, Uv.Y + (1 - share.Y) * Uv.Height};
        vertex.Tint = Tint;
        vertex.Kind = Surface::Picture;
        return vertex;
    }

    void AddPart(Quads& quads, Vector2 min, Vector2 max) const
    {
        for (const Vector2 share : {min, Vector2{min.X, max.Y}, max, Vector2{max.X, min.Y}})
            quads.push_back(At(share));
    }
};

/// Tells the last four corners where they are in their rounded box. Its lengths are the world's, so that
/// round corners stay round when it is stretched.
void RoundOff(Quads& quads, const Matrix& toWorld, const Rect& box, float room, float radius, float softness)
{
    const Vector2 scale = toWorld.Stretch();
    const float length = std::sqrt(scale.X * scale.Y);
    const Vector2 half = box.Size() * scale / 2;
    const Vector2 corner = half + scale * room;
    const Vector2 places[] = {-corner, {-corner.X, corner.Y}, corner, {corner.X, -corner.Y}};
    for (std::size_t i = 0; i < 4; ++i)
    {
        Vertex& vertex = quads[quads.size() - 4 + i];
        vertex.InBox = places[i];
        vertex.HalfBox = half;
        vertex.Radius = std::min({radius * length, half.X, half.Y});
        vertex.Softness = softness * length;
    }
}

void AddSoftBox(
    Quads& quads, const Matrix& toWorld, const Rect& box, Colour32 tint, float radius, float softness)
{
    const float room = std::max(EdgeRoom, softness);
    const Rect roomy{box.X - room, box.Y - room, box.Width + 2 * room, box.Height + 2 * room};
    Frame{toWorld, roomy, {}, tint}.AddPart(quads, {0, 0}, {1, 1});
    for (std::size_t i = quads.size() - 4; i < quads.size(); ++i)
        quads[i].Kind = Surface::Plain;
    RoundOff(quads, toWorld, box, room, radius, softness);
}

/// Where a line from a box's middle meets its edge, as shares of its size. Turns clockwise from the top.
Vector2 OnEdge(float turns)
{
    const float angle = turns * 2 * std::numbers::pi_v<float>;
    const float x = std::sin(angle), y = std::cos(angle);
    const float reach = 0.5f / std::max(std::abs(x), std::abs(y));
    return {0.5f + x * reach, 0.5f + y * reach};
}

void AddSector(Quads& quads, const Frame& frame, const Fill& fill, float amount)
{
    constexpr float StartTurns[] = {0.5f, 0.25f, 0, 0.75f};
    const float start = StartTurns[int(fill.Origin)];
    const float direction = fill.IsClockwise ? 1 : -1;

    // From corner to corner: the edge is straight between them.
    std::vector<Vector2> edge{OnEdge(start)};
    for (float turned = 0.125f; turned < amount; turned += 0.25f)
        edge.push_back(OnEdge(start + direction * turned));
    edge.push_back(OnEdge(start + direction * amount));
    if (edge.size() % 2 == 0) edge.push_back(edge.back());
    for (std::size_t i = 0; i + 2 < edge.size(); i += 2)
        for (const Vector2 share : {Vector2{0.5f, 0.5f}, edge[i], edge[i + 1], edge[i + 2]})
            quads.push_back(frame.At(share));
}

} // namespace

void AddPicture(
    Quads& quads, const Matrix& toWorld, const Rect& box, const Sprite& sprite, Colour32 tint, float radius)
{
    Frame{toWorld, box, sprite.Uv(), tint}.AddPart(quads, {0, 0}, {1, 1});
    if (radius > 0) RoundOff(quads, toWorld, box, 0, radius, 0);
}

void AddNineSlice(Quads& quads, const Matrix& toWorld, const Rect& box, const Sprite& sprite, Colour32 tint,
    float borderScale)
{
    if (box.Width <= 0 || box.Height <= 0) return;

    const Border& border = sprite.Border();
    const Vector2 size = sprite.Size();
    const float across = (border.Left + border.Right) * borderScale;
    const float along = (border.Top + border.Bottom) * borderScale;
    const float scale = borderScale * std::min({1.0f, across > 0 ? box.Width / across : 1,
                                          along > 0 ? box.Height / along : 1});

    struct Cut
    {
        float Box;
        float Picture;
    };
    const std::array<Cut, 4> columns = {Cut{0, 0}, {border.Left * scale / box.Width, border.Left / size.X},
        {1 - border.Right * scale / box.Width, 1 - border.Right / size.X}, {1, 1}};
    const std::array<Cut, 4> rows = {Cut{0, 0}, {border.Bottom * scale / box.Height, border.Bottom / size.Y},
        {1 - border.Top * scale / box.Height, 1 - border.Top / size.Y}, {1, 1}};

    const Frame inBox{toWorld, box, {}, tint};
    const Rect uv = sprite.Uv();
    const auto corner = [&](const Cut& column, const Cut& row)
    {
        Vertex vertex = inBox.At({column.Box, row.Box});
        vertex.Uv = {uv.X + column.Picture * uv.Width, uv.Y + (1 - row.Picture) * uv.Height};
        return vertex;
    };
    for (std::size_t x = 0; x < 3; ++x)
        for (std::size_t y = 0; y < 3; ++y)
        {
            const bool isFlat = columns[x + 1].Box <= columns[x].Box || rows[y + 1].Box <= rows[y].Box;
            if (isFlat) continue;

            quads.push_back(corner(columns[x], rows[y]));
            quads.push_back(corner(columns[x], rows[y + 1]));
            quads.push_back(corner(columns[x + 1], rows[y + 1]));
            quads.push_back(corner(columns[x + 1], rows[y]));
        }
}

void AddTiles(Quads& quads, const Matrix& toWorld, const Rect& box, const Sprite& sprite, Colour32 tint)
{
    constexpr float MostTiles = 4000;
    // Tiny tiles on a large box are drawn larger, or they would never end.
    Vector2 tile = sprite.Size();
    while (box.Width / tile.X * (box.Height / tile.Y) > MostTiles)
        tile = tile * 2;

    const Rect uv = sprite.Uv();
    for (float y = 0; y < box.Height; y += tile.Y)
        for (float x = 0; x < box.Width; x += tile.X)
        {
            const Vector2 size{std::min(tile.X, box.Width - x), std::min(tile.Y, box.Height - y)};
            const Vector2 share{size.X / tile.X, size.Y / tile.Y};
            const Rect part{box.X + x, box.Y + y, size.X, size.Y};
            const Rect partUv{
                uv.X, uv.Y + (1 - share.Y) * uv.Height, share.X * uv.Width, share.Y * uv.Height};
            Frame{toWorld, part, partUv, tint}.AddPart(quads, {0, 0}, {1, 1});
        }
}

void AddFilled(Quads& quads, const Matrix& toWorld, const Rect& box, const Sprite& sprite, Colour32 tint,
    const Fill& fill)
{
    const float amount = std::clamp(fill.Amount, 0.0f, 1.0f);
    if (amount == 0) return;

    const Frame frame{toWorld, box, sprite.Uv(), tint};
    if (fill.Way == Fill::Kind::Radial) return AddSector(quads, frame, fill, amount);

    switch (fill.Origin)
    {
    case FillOrigin::Bottom:
        return frame.AddPart(quads, {0, 0}, {1, amount});
    case FillOrigin::Right:
        return frame.AddPart(quads, {1 - amount, 0}, {1, 1});
    case FillOrigin::Top:
        return frame.AddPart(quads, {0, 1 - amount}, {1, 1});
    case FillOrigin::Left:
        return frame.AddPart(quads, {0, 0}, {amount, 1});
    }
}

void AddBox(Quads& quads, const Matrix& toWorld, const Rect& box, Colour32 tint, float radius)
{
    if (box.Width <= 0 || box.Height <= 0) return; // its soft edge would still be a line
    AddSoftBox(quads, toWorld, box, tint, radius, 0);
}

void AddShadow(
    Quads& quads, const Matrix& toWorld, const Rect& box, Colour32 tint, float radius, float softness)
{
    AddSoftBox(quads, toWorld, box, tint, radius, softness);
}

void AddLetters(Quads& quads, const Matrix& toWorld, std::span<const LetterQuad> letters)
{
    const Vector2 scale = toWorld.Stretch();
    const float length = std::sqrt(scale.X * scale.Y);
    for (const LetterQuad& letter : letters)
    {
        Frame{toWorld, letter.Box, letter.Source, letter.Tint}.AddPart(quads, {0, 0}, {1, 1});
        for (std::size_t i = quads.size() - 4; i < quads.size(); ++i)
        {
            Vertex& vertex = quads[i];
            vertex.Kind = Surface::Letter;
            vertex.HalfBox.X = letter.FieldSpan * length;
            vertex.Radius = letter.Growth * length;
            vertex.Softness = letter.Softness * length;
        }
    }
}

} // namespace engine
