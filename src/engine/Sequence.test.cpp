/*
 * Checks in which order the steps and callbacks of a sequence come, what values they leave, and
 * how looping, easing, completing and killing act on the whole. SequenceTestStep writes a small
 * letter when a step begins and its capital when it ends, so one text shows the whole course. Some
 * test cases cross several steps in a single long frame, since the outcome mustn't depend on the
 * length of frames.
 */
#include "engine/Sequence.h"
#include "engine/TestHost.h"

namespace engine
{

namespace
{

/// Writes down a letter when it begins, one for each frame and one when it ends.
Tween SequenceTestStep(std::string& order, char letter, double seconds)
{
    return Tween::Value(0, 1, seconds, [](float) {})
        .OnStart([&order, letter] { order += letter; })
        .OnComplete([&order, letter] { order += char(std::toupper(letter)); });
}

} // namespace

TEST_CASE("Sequence: steps begin and end in order, however long a frame is")
{
    // Short frames, frames that miss most edges, and one that swallows the whole 1.125 seconds.
    for (const double frame : {1. / 64, 0.15, 10.})
    {
        CAPTURE(frame);
        TestHost test;
        std::string order;
        const Tween nested =
            Sequence().Append(SequenceTestStep(order, 'd', 0.25)).Append(SequenceTestStep(order, 'e', 0));
        // The steps start with a at 0, c at 0.125, b at 0.25 through its delay, ? at 0.625, ! and
        // d at 0.75 in the order of adding, and e at 1. The interval puts the end at 0.75 before !
        // is appended. The last to end is c, at 0.125 + 1 = 1.125.
        const Tween tween = Sequence()
                                .Append(SequenceTestStep(order, 'a', 0.5))
                                .Join(SequenceTestStep(order, 'b', 0.125).After(0.25))
                                .Interval(0.25)
                                .Call([&] { order += '!'; })
                                .Append(nested)
                                .Insert(0.125, SequenceTestStep(order, 'c', 1))
                                .Call(0.625, [&] { order += '?'; })
                                .OnComplete([&] { order += '.'; });
        for (double time = 0; time < 1.125; time += frame)
        {
            CHECK(tween.IsActive());
            test.Time.Advance(frame);
            test.Running.Frame();
        }
        CHECK(order == "acbBA?!dDeEC.");
        CHECK_FALSE(tween.IsActive());
    }
}

TEST_CASE("Sequence: a step starts from what the steps before it have left")
{
    TestHost test;
    Object& object = test.Make();
    Sequence(object)
        .Append(Tween::MoveLocalX(object, 10, 0.1))
        .Append(Tween::Rotate(object, 90, 0.1, Ease::Linear, Tween::Turn::Added))
        .Append(Tween::Rotate(object, 90, 0.1, Ease::Linear, Tween::Turn::Added))
        .Append(Tween::MoveLocalX(object, 20, 0.2, Ease::Linear));
    // This one frame ends 0.1 into the last move of 0.2 seconds, so X is halfway from 10 to 20.
    // The second turn must begin from the 90 that the first has left to reach 180.
    test.Time.Advance(0.4);
    test.Running.Frame();
    CHECK(object.Place().Rotation() == 180);
    CHECK(object.Place().LocalPosition().X == doctest::Approx(15));
}

TEST_CASE("Sequence: every round plays all steps again")
{
    struct Case
    {
        std::string_view Name;
        Loop Kind;
        std::vector<float> Seen;
        std::string Order;
    };
    // Three rounds of one second, looked at every half second. With Restart, X is 0 after the
    // first and the second round, because the steps have been rewound for the next. With Yoyo the
    // second round runs backwards and writes nothing, so the letters come twice.
    const Case cases[] = {
        {"each begins anew", Loop::Restart, {4, 0, 4, 0, 4, 8}, "aAbB!aAbB!aAbB!"},
        {"back and forth", Loop::Yoyo, {4, 8, 4, 0, 4, 8}, "aAbB!aAbB!"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        TestHost test;
        Object& object = test.Make();
        std::string order;
        Sequence(object)
            .Append(Tween::MoveLocalX(object, 4, 0.5, Ease::Linear))
            .Join(SequenceTestStep(order, 'a', 0.25))
            .Append(Tween::MoveLocalX(object, 8, 0.5, Ease::Linear))
            .Join(SequenceTestStep(order, 'b', 0.25))
            .Insert(0.75, Tween::Rotate(object, 90, 0))
            .Call([&] { order += '!'; })
            .Loops(3, c.Kind);
        std::vector<float> seen;
        for (int i = 0; i < 6; ++i)
        {
            test.Run(0.5);
            seen.push_back(object.Place().LocalPosition().X);
            // The turn happens at 0.75, where X is 6, and going back past it must undo it.
            CHECK(object.Place().Rotation() == (seen.back() > 6 ? 90 : 0));
        }
        CHECK(seen == c.Seen);
        CHECK(order == c.Order);
    }
}

TEST_CASE("Sequence: completed, killed or left without an object on its way")
{
    struct Case
    {
        std::string_view Name;
        std::function<void(const Tween&, Object&, Object&)> Act;
        std::string Order;
    };
    // The act comes at 0.25, halfway through the first step. Completing still plays the callbacks
    // that are left, while killing reaches b too, though it hasn't begun. A destroyed target ends
    // its own step, so b still follows and 1 isn't written again at the end.
    const Case cases[] = {
        {"completed", [](const Tween& tween, Object&, Object&) { tween.Complete(); }, "a!AbB.|12"},
        {"killed", [](const Tween& tween, Object&, Object&) { tween.Kill(); }, "a!|12"},
        {"without its owner", [](const Tween&, Object& owner, Object&) { owner.Destroy(); }, "a!|12"},
        {"without a step's target", [](const Tween&, Object&, Object& target) { target.Destroy(); },
            "a!1bB.|2"},
    };
    for (const Case& c : cases)
        for (const bool isInside : {true, false})
        {
            CAPTURE(c.Name);
            CAPTURE(isInside);
            TestHost test;
            Object& owner = test.Make();
            Object& target = test.Make();
            std::string order;
            // Declared ahead, because the callback inside the sequence refers to it.
            Tween tween;
            const Tween first =
                SequenceTestStep(order, 'a', 0.5).TiedTo(target).OnKill([&] { order += '1'; });
            tween = Sequence(owner)
                        .Append(first)
                        .Append(SequenceTestStep(order, 'b', 0.5).OnKill([&] { order += '2'; }))
                        .Call(0.25,
                            [&]
                            {
                                order += '!';
                                if (isInside) c.Act(tween, owner, target);
                            })
                        .OnComplete([&] { order += '.'; })
                        .OnKill([&] { order += '|'; });
            test.Run(0.25);
            if (!isInside) c.Act(tween, owner, target);
            test.Run(1);
            CHECK(order == c.Order);
            CHECK_FALSE(tween.IsActive());
        }
}

TEST_CASE("Sequence: what its steps start begins at their own moment")
{
    TestHost test;
    float seen = 0;
    Sequence()
        .Interval(0.25)
        .Call(
            [&]
            {
                Tween::Value(
                    0, 1, 1, [&](float value) { seen = value; }, Ease::Linear);
            })
        .Interval(1);
    // The frame goes 0.25 past the call, so the new tween has already played a quarter of its
    // second.
    test.Time.Advance(0.5);
    test.Running.Frame();
    CHECK(seen == 0.25f);
}

TEST_CASE("Sequence: an ease bends the time of the whole")
{
    TestHost test;
    float seen = 0;
    std::string order;
    Sequence()
        .Append(Tween::Value(
            0, 1, 1, [&](float value) { seen = value; }, Ease::Linear))
        .Call(0.75, [&] { order += '!'; })
        .Eased(Ease::OutQuad);
    // Halfway, OutQuad gives 1 - 0.5 * 0.5 = 0.75, which just reaches the call.
    test.Run(0.5);
    CHECK(seen == 0.75f);
    CHECK(order == "!");
}

TEST_CASE("Sequence: what can't be a step")
{
    TestHost test;
    const Sequence sequence;
    const Tween taken = Tween::Delay(1, [] {});
    const Tween running = Tween::Delay(1, [] {});
    // The empty tween is skipped without an error.
    sequence.Append(taken).Append(Tween());
    // After this frame both sequence and running have begun, and taken is a step of the former.
    test.Frames();
    CHECK_THROWS_AS(Sequence().Append(taken), std::logic_error);
    CHECK_THROWS_AS(Sequence().Append(running), std::logic_error);
    CHECK_THROWS_AS(Sequence().Append(Tween::Delay(1, [] {}).Loops(Tween::Endless)), std::logic_error);
    CHECK_THROWS_AS(sequence.Append(Tween::Delay(1, [] {})), std::logic_error);
    // The sequence alone decides over its steps, so this has no effect.
    taken.Kill();
    CHECK(taken.IsActive());
}

} // namespace engine
