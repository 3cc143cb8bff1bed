/*
 * Plays tweens on a host with a clock of its own and compares what they moved with values worked
 * out by hand. Frames of 1/64 second are exact in binary, which lets the checks after them ask for
 * plain equality; 32 frames are half of a one-second tween. Small components serve as targets and
 * hold the last value set. Where the order of events matters, callbacks add letters to a string,
 * which is then compared as a whole.
 */
#include "engine/Sequence.h"
#include "engine/TestHost.h"

namespace engine
{

namespace
{

// Keeps the last colour that a tween set, for the tests to read.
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

// Adds a 'd' when it is destroyed. The string must outlive the host, whose end destroys guests as
// well.
struct TweenTestGuest : Component
{
    explicit TweenTestGuest(std::string& order) : Order(order) {}
    void OnDestroyed() override { Order += 'd'; }

    std::string& Order;
};

// Holds the routines of the tests, since a routine is started on a component.
struct TweenTestWalker : Component
{
    Routine Walk(ObjectRef<TweenTestPicture> picture)
    {
        // Each round awaits four kinds of wait of 0.05 seconds, so one takes 0.2 seconds and all
        // five together one second.
        for (; Steps < 5; ++Steps)
        {
            co_await Tween::MoveLocalX(picture, float(Steps), 0.05, Ease::OutCubic);
            co_await Seconds(0.05);
            co_await Sequence(picture).Interval(0.05);
            co_await RealSeconds(0.05);
        }
    }

    // The tween is taken by value, so that the routine holds its own handle while it is suspended.
    // The flag must outlive the routine.
    Routine Await(Tween tween, bool* isOver)
    {
        co_await tween;
        *isOver = true;
    }

    int Steps = 0;
};

} // namespace

TEST_CASE("Tween: everything that it can move, half-way and at its end")
{
    TestHost test;
    Object& parent = test.Make();
    // The parent stands away from the origin, so that places in the world and in the parent
    // differ: (120, 8, 3) in the world is (20, 8, 2) here.
    parent.Place().SetPosition(Vector3(100, 0, 1));
    Object& object = parent.AddChild("moved");
    auto& picture = object.Add<TweenTestPicture>();
    auto& group = object.Add<TweenTestGroup>();
    Placement& place = object.Place();
    int whole = 0;

    struct Case
    {
        std::string_view Name;
        // A function and not a tween, so that each one starts in its own turn instead of all at
        // once when the table is built.
        std::function<Tween()> Start;
        std::function<Vector3()> Seen;
        Vector3 Half;
        Vector3 End;
    };
    const auto local = [&] { return place.LocalPosition(); };
    const auto size = [&] { return Vector3(place.Size()); };
    const Ease even = Ease::Linear;
    // The targets are given as an object, a component, a pointer and a reference, to cover the
    // forms that a tween accepts. A whole number is rounded: half-way from 3 to 8 is 5.5, seen as
    // 6. The default ease has covered 1 - 0.5 * 0.5 = 0.75 of its way at half time, so 3 out of 4.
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
        // Puts back what earlier cases moved. Scale, pivot and opacity are not reset, so another
        // case that moves one of them would start from where the last one ended.
        place.SetLocalPosition(Vector3());
        place.SetSize({0, 0});
        picture.Seen = Colour();
        const Tween tween = c.Start();
        test.Frames(32);
        CHECK(c.Seen() == c.Half);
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
    // The first case starts from -10, which is 350 less a full turn, and so passes 0 half-way. The
    // added turn starts at 30 and passes 30 + 45 = 75.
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
        // The handle is dropped at once, and the tween must play on without it.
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
    // What the string of letters must be when the extra callback kills the tween, and when it
    // completes it.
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
    // Two frames of 1/64 second. The letters are added first, so x comes after the letter of its
    // own kind.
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
        // Twice as many frames as the tween needs, so that a callback that runs once too often
        // would show.
        test.Frames(4);
        CHECK(order == c.Killed);

        start();
        (tween.*c.Callback)([&] { order += 'x', tween.Complete(); });
        test.Frames(4);
        CHECK(order == c.Completed);

        start();
        // Now the callback puts another tween in the place of its own. What the old one still has
        // to do must not touch the new one.
        Tween next;
        (tween.*c.Callback)(
            [&]
            {
                // Starts one replacement only, should the callback be called again while that one
                // runs.
                if (next.IsActive()) return;
                tween.Kill();
                // This drops the handle's share in the old run while its callback is still being
                // called.
                tween = next = Tween::Value(0, 1, 1, [](float) {});
            });
        test.Frames(4);
        CHECK(next.IsActive());
        // It lasts a second and would otherwise run on into the next case.
        next.Kill();
    }
}

// A step that ends between two frames must hand the rest of the frame to the next one. If each
// wait of 0.05 seconds were rounded up to whole frames of 0.049, the walker's 20 waits would take
// 40 frames instead of 21.
TEST_CASE("Tween: chains keep time at any frame rate")
{
    for (const double frame : {0.007, 0.013, 0.031, 0.049})
    {
        CAPTURE(frame);
        TestHost test;
        auto& picture = test.Make().Add<TweenTestPicture>();
        auto& walker = test.Make().Add<TweenTestWalker>();
        const RoutineHandle routine = walker.StartRoutine(walker.Walk(picture));
        int links = 0;
        // Calls itself through the reference, so it has to live as long as the chain. A hundred
        // tweens of 0.01 seconds fill one second; the last completion makes the 101st call, which
        // only counts.
        const std::function<void()> start = [&]
        {
            if (links++ < 100) Tween::Value(0, 1, 0.01, [](float) {}).OnComplete(start);
        };
        start();

        // The first frame at or after one second: 1 / 0.049 is about 20.4, so 21.
        const int expected = int(std::ceil(1 / frame));
        for (int i = 1; i <= expected; ++i)
        {
            // Checked before the clock moves on, so neither chain may be over before the last
            // frame.
            CHECK(routine.IsRunning());
            CHECK(links <= 100);
            test.Time.Advance(frame);
            // Advances by hand, because the frames of the test host have a fixed length.
            test.Running.Frame();
        }
        CHECK_FALSE(routine.IsRunning());
        CHECK(links == 101);
    }
}

TEST_CASE("Tween: ends with its target or owner, before their memory goes")
{
    TestHost test;
    Object& object = test.Make();
    Object& owner = test.Make();
    auto& picture = object.Add<TweenTestPicture>();
    std::string order;
    const Tween tween = Tween::Tint(picture, {0, 0, 0, 1}, 1)
                            .TiedTo(owner)
                            .OnStep([&] { order += 'f'; })
                            .OnComplete([&] { order += 'c'; })
                            .OnKill([&] { order += picture.Seen.R < 1 ? 'k' : '?'; });
    // One frame, so that the tween has begun and moved the colour before anything is destroyed.
    test.Frames();
    SUBCASE("the target's component alone")
    {
        picture.Destroy();
    }
    SUBCASE("the target at once")
    {
        object.DestroyNow();
    }
    SUBCASE("the owner")
    {
        owner.Destroy();
    }
    CHECK_FALSE(tween.IsActive());
    // It counts as over at once, but the kill step waits for the next frame.
    CHECK(order == "f");
    test.Frames();
    CHECK(order == "fk");
    // Neither call may bring a callback back, and no later frame may either.
    tween.Complete();
    tween.Kill();
    test.Frames(100);
    CHECK(order == "fk");
}

TEST_CASE("Tween: a kill step may destroy others, also when the host ends")
{
    // Outside the block, since callbacks still write to it while the host ends.
    std::string order;
    {
        TestHost test;
        for (int i = 0; i < 2; ++i)
        {
            Object& object = test.Make();
            auto& guest = test.Running.Scenes().Persistent().AddChild("guest").Add<TweenTestGuest>(order);
            Tween::MoveLocalX(object, 1, 1).OnKill([&] { order += 'k', guest.Owner().Destroy(); });
            // The first tween loses its target and ends in the next frame. The second is left for
            // the end of the host.
            if (i == 0) object.Destroy();
        }
        test.Frames();
        CHECK(order == "kd");
    }
    // At the end of the host the second guest goes first and the kill step follows, so that step
    // destroys an object which has already been told of its end.
    CHECK(order == "kddk");
}

TEST_CASE("Tween: a routine that awaits one goes on in the frame in which it ends")
{
    TestHost test;
    Object& object = test.Make();
    auto& walker = test.Make().Add<TweenTestWalker>();
    const Tween tween = Tween::MoveLocalX(object, 1, 0.5);
    bool isOver = false;
    walker.StartRoutine(walker.Await(tween, &isOver));
    // Half a second is 32 frames, so the tween is one frame short of its end.
    test.Frames(31);
    CHECK_FALSE(isOver);
    SUBCASE("by itself") {}
    SUBCASE("completed")
    {
        tween.Complete();
    }
    SUBCASE("killed")
    {
        tween.Kill();
    }
    SUBCASE("without a target")
    {
        object.Destroy();
    }
    // None of the endings lets the routine go on inside the call itself; it waits for the frame
    // that follows.
    CHECK_FALSE(isOver);
    test.Frames();
    CHECK(isOver);
}

TEST_CASE("Tween: a handle may outlive the host")
{
    Tween tween;
    std::string order;
    {
        TestHost test;
        // No frame comes after this, so the tween has not begun when the host ends, and neither
        // callback runs.
        tween = Tween::Delay(1, [&] { order += 'c'; }).OnKill([&] { order += 'k'; });
    }
    // Without a host there is no clock to ask, so these must find the tween over before they need
    // the time.
    tween.Pause();
    tween.Complete();
    tween.Kill();
    CHECK(order.empty());
    CHECK_FALSE(tween.IsActive());
}

TEST_CASE("Tween: game time, real time, pauses and a start delay")
{
    TestHost test;
    float game = 0, real = 0;
    const Tween slow = Tween::Value(
        0, 1, 1, [&](float value) { game = value; }, Ease::Linear)
                           .After(0.5);
    const Tween steady = Tween::Value(
        0, 1, 1, [&](float value) { real = value; }, Ease::Linear)
                             .RealTime()
                             .After(0.5);
    // One second now holds half a second of game time. That just uses up the delay of the slow
    // tween, while the steady one has had its delay and half of its way.
    test.Running.GameTime().SetScale(0.5f);
    test.Run(1);
    CHECK(game == 0);
    CHECK(real == 0.5f);
    slow.Pause();
    steady.Pause();
    // A whole second passes during the pause and must not count for either of them.
    test.Run(1);
    CHECK(real == 0.5f);
    slow.Resume();
    steady.Resume();
    test.Run(0.5);
    // Half a second more is 0.25 of game time, and completes the steady one.
    CHECK(game == 0.25f);
    CHECK(real == 1);
}

TEST_CASE("Tween: rounds begin anew, go back and forth or add up")
{
    struct Case
    {
        std::string_view Name;
        int Rounds;
        Loop Kind;
        std::vector<float> Seen;
    };
    // Seen after 0.25 seconds and every half second from there, so no look falls on the border of
    // two rounds. Back and forth, the third round climbs again and stays at 4. Adding starts each
    // round where the last one ended: 1.25 seconds give 4 + 1 = 5.
    const Case cases[] = {
        {"anew", 2, Loop::Restart, {1, 3, 1, 3, 4}},
        {"back and forth", 3, Loop::Yoyo, {1, 3, 3, 1, 1, 3, 4}},
        {"on and on", Tween::Endless, Loop::Adding, {1, 3, 5, 7, 9}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        // A host for each case, so that the endless tween ends with it.
        TestHost test;
        float seen = 0;
        const Tween tween = Tween::Value(
            0, 4, 1, [&](float value) { seen = value; }, Ease::Linear)
                                .Loops(c.Rounds, c.Kind);
        test.Run(0.25);
        for (const float expected : c.Seen)
        {
            CHECK(seen == expected);
            test.Run(0.5);
        }
    }
}

TEST_CASE("Tween: another end is reached at the same time, without a jump")
{
    TestHost test;
    float seen = 0;
    const Tween tween = Tween::Value(
        0, 8, 1, [&](float value) { seen = value; }, Ease::Linear);
    test.Run(0.5);
    CHECK(seen == 4);
    tween.ChangeEnd(16.f);
    test.Frames();
    // Worked out anew from 0 to 16, the value would jump to 8.25 in this frame.
    CHECK(seen == doctest::Approx(4.25).epsilon(0.02));
    test.Run(0.5);
    CHECK(seen == 16);
    CHECK_FALSE(tween.IsActive());
    // The setter takes a float, so the tween moves floats although its ends are written as whole
    // numbers, and an int as the new end does not match. It counts as active before its first
    // frame; otherwise the call would return without a word.
    CHECK_THROWS_AS(Tween::Value(0, 8, 1, [](float) {}).ChangeEnd(16), std::logic_error);
}

TEST_CASE("Tween: found by what it moves and by its group")
{
    TestHost test;
    Object& button = test.Make();
    Object& icon = button.AddChild("icon");
    std::string order;
    // Adds the small letter on completion and the capital on the kill step, which comes after a
    // completion too.
    const auto start = [&](char letter, const Tween& tween)
    {
        return tween.OnComplete([&order, letter] { order += letter; })
            .OnKill([&order, letter] { order += char(std::toupper(letter)); });
    };
    const Tween move = start('a', Tween::MoveLocalX(button, 1, 1));
    const Tween press = start('b', Tween::Scale(icon, 2, 1).Group(button));
    // The step moves the icon but must not be found by it; the sequence is found by the group that
    // it was given itself.
    const Tween shake = start(
        'c', Sequence(button).Append(Tween::MoveLocalX(icon, 1, 1)).Loops(Tween::Endless).Group(button));
    test.Frames();
    Tween::KillMoving(icon);
    // Only the scale tween. The icon is also moved by the step of the sequence, which stays.
    CHECK(order == "B");
    Tween::KillGroup(button);
    CHECK(order == "BC");
    // It moves the button but was given no group, so killing the group passes it by.
    CHECK(move.IsActive());
    Tween::CompleteMoving(button);
    CHECK(order == "BCaA");
    // An empty reference finds nothing, and the call must simply return.
    Tween::KillGroup(ObjectRef<Object>());
}

} // namespace engine
