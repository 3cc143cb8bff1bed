#include "platform/WorkQueues.h"

#include "engine/TestHost.h"

#include <latch>

namespace platform
{

TEST_CASE("WorkQueues: jobs of one queue in order, queues side by side")
{
    engine::TestHost host;
    WorkQueues& queues = WorkQueues::Current();
    std::string slow, results;
    std::latch hasOtherRun(1);
    queues.Run("slow",
        [&]
        {
            hasOtherRun.wait();
            slow += '1';
            return [&] { results += '1'; };
        });
    for (const char letter : {'2', '3'})
        queues.Run("slow",
            [&, letter]
            {
                slow += letter;
                return [&, letter] { results += letter; };
            });
    CHECK(queues.Count("slow") == 3);
    queues.Run("other",
        [&]
        {
            hasOtherRun.count_down();
            return [&] { results += "other"; };
        });
    queues.Wait("slow");
    CHECK(slow == "123");
    CHECK(queues.Count("slow") == 0);
    CHECK(results.empty());

    queues.WaitForAll();
    host.Running.Queue().Drain();
    CHECK(results == "123other");
}

TEST_CASE("WorkQueues: a job in several queues keeps its place in each")
{
    engine::TestHost host;
    WorkQueues& queues = WorkQueues::Current();
    std::mutex mutex;
    std::string order;
    std::latch isAsked(1);
    const auto add = [&](char letter)
    {
        return [&, letter]
        {
            isAsked.wait();
            std::lock_guard lock(mutex);
            order += letter;
            return WorkQueues::Result();
        };
    };
    queues.Run("a", add('1'));
    queues.RunInAll({"b", "a"}, add('2'));
    queues.RunInAll({"a", "c", "b"}, add('3'));
    queues.Run("c", add('4'));
    queues.Run("b", add('4'));
    isAsked.count_down();
    queues.WaitForAll();
    CHECK(order == "12344");
}

TEST_CASE("WorkQueues: what a job holds is freed before its result can run")
{
    engine::TestHost host;
    bool isFreedFirst = false;
    const auto free = [&](void*) { isFreedFirst = host.Running.Queue().IsEmpty(); };
    WorkQueues::Current().Run("bundle", [held = std::shared_ptr<void>(&host, free)] { return [] {}; });
    WorkQueues::Current().Wait("bundle");
    CHECK(isFreedFirst);
}

TEST_CASE("WorkQueues: a failing job does not hold up the next, and the host's end waits for all")
{
    std::atomic<int> done = 0;
    {
        engine::TestHost host;
        for (int i = 0; i < 100; ++i)
            WorkQueues::Current().Run(std::to_string(i % 7),
                [&, i]() -> WorkQueues::Result
                {
                    ++done;
                    if (i == 3) throw std::runtime_error("no luck");
                    return {};
                });
        WorkQueues::Current().Wait("3");
        CHECK(host.TakeErrors() == std::vector<std::string>{"A job beside the main thread failed: no luck"});
    }
    CHECK(done == 100);
}

} // namespace platform
