/*
 * Checks sizes, positions and corners straight after each setter, without running a frame, under a
 * parent of 200 by 100 with the default centred pivot.
 */
#include "engine/TestHost.h"

namespace engine
{

TEST_CASE("Placement: rectangles follow their anchors at once")
{
    TestHost test;
    Object& parent = test.Make();
    parent.Place().SetSize({200, 100});
    Placement& place = parent.AddChild("child").Place();

    SUBCASE("stretched between anchors")
    {
        place.SetAnchors({0, 0}, {1, 0.5f});
        place.SetOffsets({10, 5}, {-10, 0});
        // 200 - 20 wide and 50 - 5 high.
        CHECK(place.Size() == Vector2{180, 45});
        CHECK(place.LocalPosition() == Vector3(0, -22.5f));
        parent.Place().SetSize({300, 100});
        CHECK(place.Size() == Vector2{280, 45});
    }
    SUBCASE("held at an edge")
    {
        place.SetPivot({0, 1});
        place.SetSize({1, 20});
        place.SetInsetAndSize(Edge::Right, 8, 30);
        CHECK(place.Size() == Vector2{30, 20});
        // The parent's right edge lies at 100, less the inset of 8.
        CHECK(place.WorldCorners()[2].X == 92);
    }
    SUBCASE("turned and mirrored with the parent")
    {
        place.SetSize({20, 10});
        place.SetLocalPosition(Vector2{30, 0});
        CHECK(place.WorldCorners()[0] == Vector2{20, -5});
        parent.Place().SetScale({-1, 1, 1});
        // Corners keep their own order, so the first one is now on the right.
        CHECK(place.WorldCorners()[0] == Vector2{-20, -5});
        CHECK((place.FromWorld() * Vector2{-20, -5}) == Vector2{-10, -5});
    }
}

} // namespace engine
