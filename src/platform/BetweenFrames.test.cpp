#include "platform/BetweenFrames.h"

#include "engine/TestHost.h"

namespace platform
{

TEST_CASE("BetweenFrames: calls from all threads arrive on the main thread, one at a time and in order")
{
    constexpr std::int32_t CallCount = 200;
    engine::TestHost test;
    const auto mainThread = std::this_thread::get_id();
    std::map<std::string, std::int32_t> next;
    std::shared_ptr<JavaProxy> proxy;
    proxy = std::make_shared<JavaProxy>(
        "IHandler", BetweenFrames(
                        [&](std::string_view method, const JavaArguments& arguments)
                        {
                            CHECK(std::this_thread::get_id() == mainThread);
                            CHECK(arguments.at(0).To<std::int32_t>() == next[std::string(method)]++);
                            if (method == "first") proxy->Call("answer", arguments);
                            if (method == "broken") throw std::runtime_error("no handler");
                        }));
    std::vector<std::thread> threads;
    for (const char* method : {"first", "second"})
        threads.emplace_back(
            [&, method]
            {
                for (std::int32_t i = 0; i < CallCount; ++i)
                    proxy->Call(method, {i});
            });
    for (std::thread& thread : threads)
        thread.join();
    proxy->Call("broken", {0});
    proxy->Call("last", {0});
    CHECK(next.empty());

    test.Frames();
    CHECK(next == std::map<std::string, std::int32_t>{
                      {"first", CallCount}, {"second", CallCount}, {"broken", 1}, {"last", 1}});
    CHECK(test.TakeErrors() == std::vector<std::string>{"A callback failed: no handler"});
    test.Frames();
    CHECK(next["answer"] == CallCount);
}

TEST_CASE("BetweenFrames: what a phone still sends when the program has ended reaches nobody")
{
    int calls = 0;
    std::shared_ptr<JavaProxy> proxy;
    {
        engine::TestHost ended;
        proxy = std::make_shared<JavaProxy>("IHandler", BetweenFrames([&](auto, const auto&) { ++calls; }));
        proxy->Call("now", {});
        ended.Frames();
        CHECK(calls == 1);
    }
    proxy->Call("late", {});
    engine::TestHost another;
    proxy->Call("later", {});
    another.Frames();
    CHECK(calls == 1);
}

} // namespace platform
