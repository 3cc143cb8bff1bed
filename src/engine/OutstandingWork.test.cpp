/*
 * Checks the order of results, the holding of late answers and the giving up on hung jobs, with
 * real threads beside the test host's clock. The first two tests drain the queue themselves before
 * they look for a result.
 */
#include "engine/TestHost.h"

namespace engine
{

TEST_CASE("OutstandingWork: results come back in the order in which they were asked for")
{
    TestHost test;
    std::string order;
    auto first = test.Running.Outstanding().Begin("first");
    auto second = test.Running.Outstanding().Begin("second");
    auto third = test.Running.Outstanding().Begin("third");
    auto dropped = test.Running.Outstanding().Begin("dropped");
    // Dropping the last holder ends the job without a result; otherwise Settle would wait for it.
    dropped.reset();
    std::thread(
        [&]
        {
            third->Finish([&] { order += '3'; });
            first->Finish([&] { order += '1'; });
            // The first Finish has removed the number, so this one posts nothing.
            first->Finish([&] { order += "never"; });
            second->Finish([&] { order += '2'; });
        })
        .join();
    CHECK(order.empty());
    test.Running.Outstanding().Settle();
    test.Running.Queue().Drain();
    CHECK(order == "123");
}

TEST_CASE("OutstandingWork: a frame waits for what runs, but not for what a stand-in holds")
{
    TestHost test;
    bool hasAnswered = false;
    auto& work = test.Running.Outstanding();
    auto job = work.Begin("late answer");
    const double answerTime = test.Time.Seconds() + 1;
    std::thread standIn(
        [&, job = std::move(job)]
        {
            work.Hold(job->Number(), answerTime);
            job->Finish([&] { hasAnswered = true; });
        });
    test.Frames(63);
    test.Running.Queue().Drain();
    CHECK_FALSE(hasAnswered);
    // The 64th frame brings the clock to `answerTime`, which frees the thread, and then waits
    // until the job is finished.
    test.Frames(1);
    test.Running.Queue().Drain();
    CHECK(hasAnswered);
    standIn.join();
}

TEST_CASE("OutstandingWork: what hangs is named once, then waited for no more")
{
    TestHost test;
    const auto quick = test.Running.Outstanding().Begin("quick");
    const auto hanging = test.Running.Outstanding().Begin("write Board");
    quick->Finish([] {});
    // With no patience the jobs are looked at once: `quick` is already over, so one name remains.
    test.Running.Outstanding().Settle(std::chrono::milliseconds(0));
    CHECK(test.TakeErrors() == std::vector<std::string>{"Outstanding work hangs: write Board"});
    test.Running.Outstanding().Settle();
}

} // namespace engine
