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
    for (const double frame : {1. / 64, 0.15, 10.})
    {
        CAPTURE(frame);
        TestHost test;
        std::string order;
        const Tween nested =
            Sequence().Append(SequenceTestStep(order, 'd', 0.25)).Append(SequenceTestStep(order, 'e', 0));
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
    test.Time.Advance(0.4);
    test.Running.Frame();
    CHECK(object.Place().Rotation() == 180);
    CHECK(object.Place().LocalPosition().X == doctest::Approx(15));
}

TEST_CASE("Sequence: rounds")
{
    struct Case
    {
        std::string_view Name;
        Loop Kind;
        std::vector<float> Seen;
        std::string Order;
    };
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
            .Call([&] { order += '!'; })
            .Loops(3, c.Kind);
        std::vector<float> seen;
        for (int i = 0; i < 6; ++i)
        {
            test.Run(0.5);
            seen.push_back(object.Place().LocalPosition().X);
        }
        CHECK(seen == c.Seen);
        CHECK(order == c.Order);
    }
}

} // namespace engine
