/*
 * Checks the gradients by calling ModifyMesh directly on small square meshes made by hand, without
 * a graphic to draw them. The first case adds up what a cut leaves behind, in area, colours and
 * carried values. The second looks at which edge gets the first colour for each direction, and at
 * the number of vertices in the rings.
 */
#include "ui/controls/GradientEffect.h"

#include "engine/TestHost.h"
#include "engine/canvas/Image.h"

#include <doctest/doctest.h>

namespace ui
{

TEST_CASE("GradientEffect: a cut picture keeps its area, and each part its colours")
{
    engine::TestHost host;
    engine::Object& object = host.Make("Picture");
    object.Place().SetSize({100, 100});
    auto& gradient = object.Add<VellLinearGradient>();
    const auto paint = [&](std::vector<VellGradientPoint> points)
    {
        gradient.SetPoints(std::move(points));
        engine::GraphicMesh mesh;
        for (const engine::Vector2 corner : {engine::Vector2{-50, -50}, {-50, 50}, {50, 50}, {50, -50}})
        {
            // InBox equals the position, so a cut vertex that blends the two differently shows up
            // below. The radius is the same at all corners and must survive the cuts.
            mesh.Vertices.push_back({.Position = corner, .InBox = corner, .HalfBox = {50, 50}, .Radius = 9});
            mesh.Vertices.back().Tint = engine::Colour();
        }
        gradient.ModifyMesh(mesh);
        return mesh;
    };
    const engine::Colour red(1, 0, 0), blue(0, 0, 1);

    // A single point is too few for a gradient, so no triangles may be added.
    const engine::GraphicMesh untouched = paint({{0.5f, red}});
    CHECK(untouched.Triangles.empty());

    // Two points at 0.3 make a hard edge. On a square from -50 to 50 it lies at Y = -50 + 0.3 *
    // 100 = -20.
    const engine::GraphicMesh mesh = paint({{0, red}, {0.3f, red}, {0.3f, blue}, {1, blue}});
    float area = 0;
    for (std::size_t i = 0; i < mesh.Triangles.size(); i += 3)
    {
        const auto corner = [&](std::size_t which) { return mesh.Vertices[mesh.Triangles[i + which]]; };
        const engine::Vector2 a = corner(1).Position - corner(0).Position;
        const engine::Vector2 b = corner(2).Position - corner(0).Position;
        // Half the cross product of two sides is the area of the triangle.
        area += std::abs(a.X * b.Y - a.Y * b.X) / 2;
        const float middle = (corner(0).Position.Y + corner(1).Position.Y + corner(2).Position.Y) / 3;
        for (const std::size_t which : {0, 1, 2})
        {
            // The middle tells the side, because corners at Y = -20 exist in both colours.
            CHECK(corner(which).Tint == engine::Colour32(middle < -20 ? red : blue));
            CHECK(corner(which).InBox == corner(which).Position);
            CHECK(corner(which).Radius == 9);
        }
    }
    // 30 * 100 below the edge and 70 * 100 above it: a gap or an overlap would change the sum.
    CHECK(area == doctest::Approx(100 * 100));
}

TEST_CASE("GradientEffect: code turns it, and chooses how fine its rings are")
{
    engine::TestHost host;
    engine::Object& object = host.Make("Picture");
    object.Place().SetSize({100, 100});
    const engine::Colour red(1, 0, 0), blue(0, 0, 1);
    const auto paint = [&](GradientEffect& gradient)
    {
        gradient.SetPoints({{0, red}, {1, blue}});
        engine::GraphicMesh mesh;
        for (const engine::Vector2 corner : {engine::Vector2{-50, -50}, {-50, 50}, {50, 50}, {50, -50}})
            mesh.Vertices.push_back({.Position = corner});
        gradient.ModifyMesh(mesh);
        return mesh;
    };
    // Only vertices at the chosen place are compared; the others pass.
    const auto isRed = [&](const engine::GraphicMesh& mesh, auto isThere)
    {
        return std::ranges::all_of(mesh.Vertices, [&](const engine::Vertex& vertex)
            { return !isThere(vertex.Position) || vertex.Tint == engine::Colour32(red); });
    };
    const auto isLeft = [](engine::Vector2 place) { return place.X == -50; };
    const auto isLow = [](engine::Vector2 place) { return place.Y == -50; };
    auto& linear = object.Add<VellLinearGradient>();
    CHECK(isRed(paint(linear), isLow));
    linear.SetAngle(90);
    CHECK(isRed(paint(linear), isLeft));
    // The effects share one object but don't add up, as each paints a fresh mesh.
    auto& strip = object.Add<VellGradientMeshEffect>();
    CHECK(isRed(paint(strip), isLeft));
    strip.SetType(VellGradientType::VerticalLinear);
    CHECK(isRed(paint(strip), isLow));
    auto& rings = object.Add<VellRadialGradientMeshEffect>();
    // Two points give the middle and one ring, here with the default of 72.
    CHECK(paint(rings).Vertices.size() == 1 + 72);
    rings.SetPointsCount(8);
    CHECK(paint(rings).Vertices.size() == 1 + 8);
}

} // namespace ui
