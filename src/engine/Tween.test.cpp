#include "engine/Sequence.h"
#include "engine/TestHost.h"

namespace engine
{

namespace
{

struct TweenTestPicture : Component, ITinted
{
    Colour GetColour() const override { return Seen; }
    void SetColour(Colour colour) override { Seen = colour; }

    Colour Seen;
};

struct TweenTestGroup : Component, IOpacity
{
    float Opacity() const override { return Seen; }
    void SetOpacity(float opacity) override { Seen = opacity; }

    float Seen = 1;
};

} // namespace

TEST_CASE("Tween: everything that it can move, half-way and at its end")
{
    TestHost test;
    Object& parent = test.Make();
    parent.Place().SetPosition(Vector3(100, 0, 1));
    Object& object = parent.AddChild("moved");
    auto& picture = object.Add<TweenTestPicture>();
    auto& group = object.Add<TweenTestGroup>();
    Placement& place = object.Place();
    int whole = 0;

    struct Case
    {
        std::string_view Name;
        std::function<Tween()> Start;
        std::function<Vector3()> Seen;
        Vector3 Half;
        Vector3 End;
    };
    const auto local = [&] { return place.LocalPosition(); };
    const auto size = [&] { return Vector3(place.Size()); };
    const Ease even = Ease::Linear;
    const Case cases[] = {
        {"in the world", [&] { return Tween::Move(object, Vector3(120, 8, 3), 1, even); }, local, {10, 4, 1},
            {20, 8, 2}},
        {"in the world, its depth kept", [&] { return Tween::Move(object, Vector2(120, 8), 1, even); }, local,
            {10, 4, 0}, {20, 8, 0}},
        {"along x", [&] { return Tween::MoveX(picture, 120, 1, even); }, local, {10, 0, 0}, {20, 0, 0}},
        {"along y", [&] { return Tween::MoveY(&picture, 8, 1, even); }, local, {0, 4, 0}, {0, 8, 0}},
        {"in its parent", [&] { return Tween::MoveLocal(ObjectRef(picture), Vector3(4, 6, 8), 1, even); },
            local, {2, 3, 4}, {4, 6, 8}},
        {"in its parent, along x", [&] { return Tween::MoveLocalX(object, 4, 1, even); }, local, {2, 0, 0},
            {4, 0, 0}},
        {"in its parent, along y", [&] { return Tween::MoveLocalY(object, 4, 1, even); }, local, {0, 2, 0},
            {0, 4, 0}},
        {"from its anchors",
            [&] {
                return Tween::MoveAnchored(object, {4, 6}, 1, even);
            },
            local, {2, 3, 0}, {4, 6, 0}},
        {"from its anchors, along x", [&] { return Tween::MoveAnchoredX(object, 4, 1, even); }, local,
            {2, 0, 0}, {4, 0, 0}},
        {"from its anchors, along y", [&] { return Tween::MoveAnchoredY(object, 4, 1, even); }, local,
            {0, 2, 0}, {0, 4, 0}},
        {"scale", [&] { return Tween::Scale(object, 3, 1, even); }, [&] { return place.Scale(); }, {2, 2, 1},
            {3, 3, 1}},
        {"size",
            [&] {
                return Tween::Size(object, {20, 40}, 1, even);
            },
            size, {10, 20, 0}, {20, 40, 0}},
        {"colour",
            [&] {
                return Tween::Tint(picture, {0, 1, 0, 1}, 1, even);
            },
            [&] { return Vector3(picture.Seen.R, picture.Seen.G, picture.Seen.A); }, {0.5f, 1, 1}, {0, 1, 1}},
        {"alpha", [&] { return Tween::Fade(picture, 0, 1, even); },
            [&] { return Vector3(picture.Seen.R, 0, picture.Seen.A); }, {1, 0, 0.5f}, {1, 0, 0}},
        {"opacity", [&] { return Tween::Fade(group, 0, 1, even); }, [&] { return Vector3(group.Seen, 0, 0); },
            {0.5f, 0, 0}, {0, 0, 0}},
        {"a whole number",
            [&]
            {
                return Tween::Value(
                    3, 8, 1, [&](int value) { whole = value; }, even);
            },
            [&] { return Vector3(float(whole), 0, 0); }, {6, 0, 0}, {8, 0, 0}},
        {"a value with a getter",
            [&]
            {
                return Tween::To(
                    [&] { return place.Pivot(); }, [&](Vector2 to) { place.SetPivot(to); }, {1, 0}, 1, even);
            },
            [&] { return Vector3(place.Pivot()); }, {0.75f, 0.25f, 0}, {1, 0, 0}},
        {"out-quad unless told otherwise", [&] { return Tween::MoveLocalX(object, 4, 1); }, local, {3, 0, 0},
            {4, 0, 0}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        place.SetLocalPosition(Vector3());
        place.SetSize({0, 0});
        picture.Seen = Colour();
        const Tween tween = c.Start();
        test.Frames(32);
        CHECK(c.Seen() == c.Half);
        CHECK(tween.ElapsedShare() == 0.5);
        test.Frames(32);
        CHECK(c.Seen() == c.End);
        CHECK_FALSE(tween.IsActive());
    }
}

TEST_CASE("Tween: ways to turn")
{
    struct Case
    {
        std::string_view Name;
        float From;
        float To;
        Tween::Turn Turn;
        float Half;
        float End;
    };
    const Case cases[] = {
        {"over the top", 350, 10, Tween::Turn::Shortest, 0, 10},
        {"half a turn, clockwise", 0, -180, Tween::Turn::Shortest, -90, -180},
        {"the other half, clockwise too", -180, -360, Tween::Turn::Shortest, -270, -360},
        {"two full turns", 0, 720, Tween::Turn::AsGiven, 360, 720},
        {"added to the start", 30, 90, Tween::Turn::Added, 75, 120},
    };
    TestHost test;
    Object& object = test.Make();
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        object.Place().SetRotation(c.From);
        Tween::Rotate(object, c.To, 1, Ease::Linear, c.Turn);
        test.Frames(32);
        CHECK(object.Place().Rotation() == c.Half);
        test.Frames(32);
        CHECK(object.Place().Rotation() == c.End);
    }
}

TEST_CASE("Tween: callbacks come in order, and what they do to their own tween is safe")
{
    using Setting = Tween (Tween::*)(std::function<void()>) const;
    struct Case
    {
        std::string_view Name;
        Setting Callback;
        std::string Killed;
        std::string Completed;
    };
    // Two frames long: s(tart), f(rame), c(omplete), k(ill); x is the callback that acts.
    const Case cases[] = {
        {"in its start", &Tween::OnStart, "sxk", "sxfck"},
        {"in a frame", &Tween::OnStep, "sfxk", "sfxfxck"},
        {"in its completion", &Tween::OnComplete, "sffcxk", "sffcxk"},
        {"in its end", &Tween::OnKill, "sffckx", "sffckx"},
    };
    TestHost test;
    std::string order;
    Tween tween;
    const auto start = [&]
    {
        order.clear();
        tween = Tween::Value(0, 1, 2. / 64, [](float) {})
                    .OnStart([&] { order += 's'; })
                    .OnStep([&] { order += 'f'; })
                    .OnComplete([&] { order += 'c'; })
                    .OnKill([&] { order += 'k'; });
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        start();
        (tween.*c.Callback)([&] { order += 'x', tween.Kill(); });
        test.Frames(4);
        CHECK(order == c.Killed);

        start();
        (tween.*c.Callback)([&] { order += 'x', tween.Complete(); });
        test.Frames(4);
        CHECK(order == c.Completed);

        start();
        Tween next;
        (tween.*c.Callback)(
            [&]
            {
                if (next.IsActive()) return;
                tween.Kill();
                tween = next = Tween::Value(0, 1, 1, [](float) {});
            });
        test.Frames(4);
        CHECK(next.IsActive());
        next.Kill();
    }
}

} // namespace engine
