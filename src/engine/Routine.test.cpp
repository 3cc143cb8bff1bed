/*
 * Checks when a routine takes its steps, what its waits count and how it ends. RoutineTestActor
 * holds coroutines that write letters or flags through pointers to locals of the test, so the text
 * shows the order of their steps. The test cases start them through StartRoutine, advance the
 * TestHost frame by frame and compare what was written.
 */
#include "engine/TestHost.h"

namespace engine
{

namespace
{

struct RoutineTestActor : Component
{
    Routine Count(std::string* order, char letter)
    {
        for (;;)
        {
            *order += letter;
            co_await NextFrame();
        }
    }
    Routine WaitFor(Wait wait, bool* isOver)
    {
        co_await wait;
        *isOver = true;
    }
    Routine Inner(std::string* order)
    {
        *order += "i";
        co_await NextFrame();
        *order += "j";
    }
    Routine Failing()
    {
        co_await NextFrame();
        throw std::runtime_error("lost");
    }
    Routine Outer(std::string* order)
    {
        *order += "o";
        co_await Inner(order);
        *order += "p";
        try
        {
            co_await Failing();
        }
        catch (const std::runtime_error&)
        {
            *order += "e";
        }
        // Nothing catches this one, so it ends the routine and its message is logged.
        co_await Failing();
        *order += "never";
    }
    Routine DestroyOwner(std::string* order)
    {
        co_await NextFrame();
        Owner().Destroy();
        *order += "x";
        co_await NextFrame();
        *order += "never";
    }
    Routine StopSelf(std::string* order)
    {
        // The handle is assigned when the start call returns, so this wait must come before the
        // stop.
        co_await NextFrame();
        Self.Stop();
        *order += "x";
        co_await NextFrame();
        *order += "never";
    }

    RoutineHandle Self;
};

} // namespace

TEST_CASE("Routine: one step in the start call, then one a frame, in the order of their start")
{
    TestHost test;
    auto& actor = test.Make().Add<RoutineTestActor>();
    std::string order;
    const RoutineHandle a = actor.StartRoutine(actor.Count(&order, 'a'));
    actor.StartRoutine(actor.Count(&order, 'b'));
    CHECK(order == "ab");
    test.Frames(2);
    // The start calls gave "ab", and each of the two frames adds another.
    CHECK(order == "ababab");
    a.Stop();
    a.Stop();
    CHECK_FALSE(a.IsRunning());
    // Disabling the component alone doesn't hold up its routines: b still writes in the next
    // frame.
    actor.SetEnabled(false);
    test.Frames();
    CHECK(order == "abababb");
    actor.Owner().SetActive(false);
    test.Frames();
    CHECK(order == "abababb");
    // On an inactive object a routine doesn't even take its first step.
    CHECK_FALSE(actor.StartRoutine(actor.Count(&order, 'c')).IsRunning());
    CHECK(order == "abababb");
}

TEST_CASE("Routine: each wait follows its own time or condition")
{
    TestHost test;
    auto& actor = test.Make().Add<RoutineTestActor>();
    bool hasGameTime = false, hasRealTime = false, hasCondition = false, isFrameOver = false, isOpen = false;
    // Game time stands still, so its second can't pass while the real one does.
    test.Running.GameTime().SetScale(0);
    actor.StartRoutine(actor.WaitFor(Seconds(1), &hasGameTime));
    actor.StartRoutine(actor.WaitFor(RealSeconds(1), &hasRealTime));
    actor.StartRoutine(actor.WaitFor(Until([&] { return isOpen; }), &hasCondition));
    actor.StartRoutine(actor.WaitFor(EndOfFrame(), &isFrameOver));
    // A real second takes 64 frames here: 63 fall just short of it.
    test.Frames(63);
    CHECK(isFrameOver);
    CHECK_FALSE(hasRealTime);
    test.Frames();
    CHECK(hasRealTime);
    CHECK_FALSE(hasGameTime);
    CHECK_FALSE(hasCondition);
    test.Running.GameTime().SetScale(2);
    isOpen = true;
    test.Frames();
    CHECK(hasCondition);
    // At double scale, half a real second is a whole game second.
    test.Run(0.5);
    CHECK(hasGameTime);
}

TEST_CASE("Routine: one that awaits another goes on in the same step, and gets its errors")
{
    TestHost test;
    auto& actor = test.Make().Add<RoutineTestActor>();
    std::string order;
    const RoutineHandle outer = actor.StartRoutine(actor.Outer(&order));
    CHECK(order == "oi");
    test.Frames();
    // In one frame Inner writes j and ends, and Outer writes p and enters the first Failing.
    CHECK(order == "oijp");
    test.Frames();
    CHECK(order == "oijpe");
    CHECK(outer.IsRunning());
    test.Frames();
    CHECK(order == "oijpe");
    CHECK_FALSE(outer.IsRunning());
    CHECK(test.TakeErrors() == std::vector<std::string>{"A routine ended with an error: lost"});
}

TEST_CASE("Routine: a step that ends its own routine runs to its end")
{
    TestHost test;
    auto& actor = test.Make().Add<RoutineTestActor>();
    std::string order;
    SUBCASE("by destroying its object")
    {
        actor.StartRoutine(actor.DestroyOwner(&order));
    }
    SUBCASE("by stopping itself")
    {
        actor.Self = actor.StartRoutine(actor.StopSelf(&order));
    }
    test.Frames(3);
    // The step under way still writes its x, but nothing resumes the routine after the next wait.
    CHECK(order == "x");
}

} // namespace engine
