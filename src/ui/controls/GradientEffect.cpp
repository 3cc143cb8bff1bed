/*
 * Lays several colours over a graphic's mesh. Points arrive as text or through SetPoints, OnApply
 * turns theme keys into colours and marks the graphic dirty, and ModifyMesh hands a usable mesh to
 * the Paint of the subclass. One Paint cuts the existing triangles at the points and keeps the
 * shape; the other two drop the shape and build a strip or rings, with the first vertex as their
 * pattern. The results are multiplied by the mesh's own tint. Nothing here sorts the points, so
 * they must come in ascending order.
 */
#include "ui/controls/GradientEffect.h"

#include "engine/canvas/Graphic.h"
#include "themes/ThemeManager.h"

#include <numbers>

namespace ui
{

using engine::Colour;
using engine::GraphicMesh;
using engine::Rect;
using engine::Vector2;
using engine::Vertex;

namespace
{

/// Three vertices by their numbers.
using Triangle = std::array<std::uint32_t, 3>;

// A mesh without indices is taken as separate quads: vertices 0 to 3 become {0, 1, 2} and {0, 2,
// 3}. Leftovers too few for a whole triangle or quad are dropped.
std::vector<Triangle> TrianglesOf(const GraphicMesh& mesh)
{
    std::vector<Triangle> triangles;
    // Adding to i, rather than subtracting from the size, keeps the bound of an empty list from
    // wrapping round to a huge unsigned number.
    for (std::uint32_t i = 0; i + 2 < mesh.Triangles.size(); i += 3)
        triangles.push_back({mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]});
    if (mesh.Triangles.empty())
        for (std::uint32_t i = 0; i + 3 < mesh.Vertices.size(); i += 4)
        {
            triangles.push_back({i, i + 1, i + 2});
            triangles.push_back({i, i + 2, i + 3});
        }
    return triangles;
}

/// A point of an edge. Its kind, box and page are those of the edge's ends.
Vertex Between(const Vertex& from, const Vertex& to, float share)
{
    // Whatever isn't blended below comes from the first end, the tint included.
    Vertex vertex = from;
    vertex.Position = from.Position + (to.Position - from.Position) * share;
    vertex.Uv = from.Uv + (to.Uv - from.Uv) * share;
    vertex.InBox = from.InBox + (to.InBox - from.InBox) * share;
    return vertex;
}

/// A strip or ring: each vertex with its neighbour and the two of the next row.
void AddQuad(GraphicMesh& mesh, std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d)
{
    for (const std::uint32_t index : {a, b, c, c, d, a})
        mesh.Triangles.push_back(index);
}

} // namespace

void ReadValue(std::string_view text, VellGradientPoint& value, const engine::ValueScope& scope)
{
    // Split at the first blank: "0.5 surface" gives the position 0.5 and, as the rest is no plain
    // colour, a key that OnApply looks up.
    const std::size_t blank = text.find(' ');
    if (blank == text.npos) throw std::runtime_error("a position and a colour are wanted");
    engine::ReadValue(text.substr(0, blank), value.Position, scope);
    const std::string_view colour = text.substr(blank + 1);
    if (const auto plain = engine::TryParseColour(colour))
        value.Color = *plain;
    else
        value.ColorKey = colour;
}

void GradientEffect::SetPoints(std::vector<VellGradientPoint> points)
{
    m_points = std::move(points);
    OnApply();
}

void GradientEffect::OnApply()
{
    // The colour found is written into the point, so painting needs no lookup, and the key stays
    // for the next theme. A key that the theme lacks becomes fully transparent.
    for (VellGradientPoint& point : m_points)
        if (!point.ColorKey.empty())
            point.Color = themes::ThemeManager::GetColorStatic(point.ColorKey).value_or(Colour(0, 0, 0, 0));
    if (auto* graphic = Owner().Find<engine::Graphic>()) graphic->MarkDirty();
}

void GradientEffect::ModifyMesh(GraphicMesh& mesh)
{
    const Rect box = Place().OwnRect();
    // The subclasses count on this check: they take the first vertex or the first point without
    // looking.
    if (m_points.size() >= 2 && box.Width > 0 && box.Height > 0 && !mesh.Vertices.empty()) Paint(mesh, box);
}

Colour GradientEffect::ColourAt(float position, float near) const
{
    // `near` chooses the pair of points and `position` the share between them. With points at 0,
    // 0.3, 0.3 and 1, position 0.3 gets the second colour for a `near` of 0.2 and the third for
    // 0.5. The divisor below can't be zero, as one point lies beyond `near` and the other doesn't.
    const auto after = std::ranges::upper_bound(m_points, near, {}, &VellGradientPoint::Position);
    if (after == m_points.begin()) return m_points.front().Color;
    if (after == m_points.end()) return m_points.back().Color;

    const VellGradientPoint& before = after[-1];
    return Lerp(before.Color, after->Color,
        std::clamp((position - before.Position) / (after->Position - before.Position), 0.f, 1.f));
}

void VellLinearGradient::SetAngle(float degrees)
{
    m_angle = degrees;
    OnApply();
}

void VellGradientMeshEffect::SetType(VellGradientType type)
{
    m_type = type;
    OnApply();
}

void VellRadialGradientMeshEffect::SetPointsCount(int ofEachRing)
{
    m_pointsCount = ofEachRing;
    OnApply();
}

void VellLinearGradient::Paint(GraphicMesh& mesh, const Rect&) const
{
    const double radians = m_angle * std::numbers::pi / 180;
    // Upwards at 0, and the same at 180; an odd quarter begins at its own side.
    const bool isLevel = std::abs(std::cos(radians)) < 0.003;
    const double side = std::cos(radians) < 0 ? -1 : 1;
    // A unit vector along which positions grow: {0, 1} at 0 degrees, {1, 0} at 90, {-1, 0} at -90.
    const Vector2 way = isLevel
                            ? Vector2{m_angle < 0 ? -1.f : 1.f, 0}
                            : Vector2{float(-std::sin(radians) * side), float(std::abs(std::cos(radians)))};
    const auto offsetOf = [&](const Vertex& vertex)
    { return vertex.Position.X * way.X + vertex.Position.Y * way.Y; };
    const auto [lowest, highest] = std::ranges::minmax_element(mesh.Vertices, {}, offsetOf);
    // Kept as numbers, because vertices added below may move the array and leave both iterators
    // dangling. For Y from -50 to 50 at angle 0, start is -50 and length 100, so Y = -20 has the
    // position 0.3.
    const float start = offsetOf(*lowest), length = offsetOf(*highest) - start;
    if (length <= 0) return;
    const auto positionOf = [&](const Vertex& vertex) { return (offsetOf(vertex) - start) / length; };

    std::vector<Triangle> triangles = TrianglesOf(mesh);
    // Afterwards each piece lies between two neighbouring points, where a blend from corner to
    // corner matches the gradient. A piece that spanned a point would miss its colour.
    for (const VellGradientPoint& point : Points())
    {
        std::vector<Triangle> parts;
        for (const Triangle& triangle : triangles)
        {
            // What lies on either side of the line keeps its corners in their order around.
            std::vector<std::uint32_t> below, above;
            for (std::size_t i = 0; i < 3; ++i)
            {
                const std::uint32_t from = triangle[i], to = triangle[(i + 1) % 3];
                const float here = positionOf(mesh.Vertices[from]) - point.Position;
                const float there = positionOf(mesh.Vertices[to]) - point.Position;
                // Corners this close to the line count as on it and go to both sides. Otherwise
                // rounding would cut slivers off beside corners that are already there.
                constexpr float Hardly = 1e-5f;
                if (here <= Hardly) below.push_back(from);
                if (here >= -Hardly) above.push_back(from);
                if (std::min(here, there) >= -Hardly || std::max(here, there) <= Hardly) continue;
                const auto cut = std::uint32_t(mesh.Vertices.size());
                // With here = -0.3 and there = 0.7 the share is -0.3 / -1 = 0.3 of the way, just
                // where the line crosses the edge.
                mesh.Vertices.push_back(
                    Between(mesh.Vertices[from], mesh.Vertices[to], here / (here - there)));
                // Where there are coordinates, they run parallel to the vertices and must grow
                // with them.
                if (!mesh.Coordinates.empty()) mesh.Coordinates.push_back(mesh.Coordinates[from]);
                below.push_back(cut);
                above.push_back(cut);
            }
            // Each side is fanned out from its first corner: four corners make two triangles, and
            // fewer than three make none.
            for (const auto& part : {below, above})
                for (std::size_t i = 2; i < part.size(); ++i)
                    parts.push_back({part[0], part[i - 1], part[i]});
        }
        triangles = std::move(parts);
    }

    // Where two colours meet, each side has vertices of its own.
    const std::vector<Vertex> corners = std::exchange(mesh.Vertices, {});
    const auto coordinates = std::exchange(mesh.Coordinates, {});
    mesh.Triangles.clear();
    for (const Triangle& triangle : triangles)
    {
        // A corner on a boundary belongs to two pairs of points, but the middle of the triangle to
        // one, so it decides for all three corners.
        float middle = 0;
        for (const std::uint32_t corner : triangle)
            middle += positionOf(corners[corner]) / 3;
        for (const std::uint32_t corner : triangle)
        {
            mesh.Triangles.push_back(std::uint32_t(mesh.Vertices.size()));
            mesh.Vertices.push_back(corners[corner]);
            mesh.Vertices.back().Tint = ColourAt(positionOf(corners[corner]), middle) * mesh.Tint;
            if (!coordinates.empty()) mesh.Coordinates.push_back(coordinates[corner]);
        }
    }
}

void VellGradientMeshEffect::Paint(GraphicMesh& mesh, const Rect& box) const
{
    // Lends the new vertices all that isn't set for each of them. It and the bounds of Uv must be
    // read before the vertices are cleared.
    Vertex pattern = mesh.Vertices.front();
    pattern.HalfBox = {};
    Vector2 uvFrom = pattern.Uv, uvTo = pattern.Uv;
    for (const Vertex& vertex : mesh.Vertices)
    {
        uvFrom = {std::min(uvFrom.X, vertex.Uv.X), std::min(uvFrom.Y, vertex.Uv.Y)};
        uvTo = {std::max(uvTo.X, vertex.Uv.X), std::max(uvTo.Y, vertex.Uv.Y)};
    }
    mesh.Vertices.clear();
    mesh.Triangles.clear();
    const auto add = [&](Vector2 share, Colour colour)
    {
        pattern.Position = {box.X + box.Width * share.X, box.Y + box.Height * share.Y};
        // Uv.Y runs against the position's Y: the lower edge takes the greatest value.
        pattern.Uv = {std::lerp(uvFrom.X, uvTo.X, share.X), std::lerp(uvTo.Y, uvFrom.Y, share.Y)};
        pattern.Tint = colour * mesh.Tint;
        mesh.Vertices.push_back(pattern);
    };
    for (const VellGradientPoint& point : Points())
    {
        const float share = std::clamp(point.Position, 0.f, 1.f);
        const bool isHorizontal = m_type == VellGradientType::HorizontalLinear;
        add(isHorizontal ? Vector2{share, 0} : Vector2{0, share}, point.Color);
        add(isHorizontal ? Vector2{share, 1} : Vector2{1, share}, point.Color);
        const auto count = std::uint32_t(mesh.Vertices.size());
        // From the second point on, the last four vertices are two rows. The last two are swapped
        // so that the corners go round the quad instead of crossing it. Two points at one position
        // give a quad without width, hence an abrupt change.
        if (count >= 4) AddQuad(mesh, count - 4, count - 3, count - 1, count - 2);
    }
}

void VellRadialGradientMeshEffect::Paint(GraphicMesh& mesh, const Rect& box) const
{
    // Fewer than three vertices enclose no area; the graphic then stays as it is.
    if (m_pointsCount < 3) return;

    Vertex pattern = mesh.Vertices.front();
    pattern.HalfBox = {};
    mesh.Vertices.clear();
    mesh.Triangles.clear();
    mesh.Page = nullptr;
    // Half the size on each axis, so the rings are ellipses where the box isn't square.
    const Vector2 half{box.Width / 2, box.Height / 2}, middle{box.X + half.X, box.Y + half.Y};
    const auto count = std::uint32_t(m_pointsCount);
    const auto add = [&](float radius, std::uint32_t step, Colour colour)
    {
        const double angle = 2 * std::numbers::pi * step / count;
        pattern.Position = {middle.X + half.X * radius * float(std::cos(angle)),
            middle.Y + half.Y * radius * float(std::sin(angle))};
        pattern.Tint = colour * mesh.Tint;
        mesh.Vertices.push_back(pattern);
    };
    // The first colour takes the very middle, whatever its position says.
    add(0, 0, Points().front().Color);
    for (std::uint32_t ring = 1; ring < Points().size(); ++ring)
    {
        const VellGradientPoint& point = Points()[ring];
        // Vertex 0 is the middle. With 8 to a ring, ring 1 begins at 1 and ring 2 at 9.
        const std::uint32_t first = 1 + (ring - 1) * count;
        for (std::uint32_t i = 0; i < count; ++i)
            add(std::clamp(point.Position, 0.f, 1.f), i, point.Color);
        for (std::uint32_t i = 0; i < count; ++i)
        {
            // The remainder closes the ring: the last vertex has the first as its neighbour.
            const std::uint32_t here = first + i, next = first + (i + 1) % count;
            if (ring == 1)
                for (const std::uint32_t index : {0u, here, next})
                    mesh.Triangles.push_back(index);
            else
                AddQuad(mesh, here - count, here, next, next - count);
        }
    }
}

} // namespace ui

template struct engine::Registered<ui::VellLinearGradient>;
template struct engine::Registered<ui::VellGradientMeshEffect>;
template struct engine::Registered<ui::VellRadialGradientMeshEffect>;
