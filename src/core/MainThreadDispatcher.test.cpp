#include "core/MainThreadDispatcher.h"

#include "core/PersistentComponent.h"
#include "core/RoutineRunner.h"
#include "engine/TestHost.h"

namespace core
{

TEST_CASE("MainThreadDispatcher: runs what is posted in the next frame, and goes on after an error")
{
    engine::TestHost test; // has loaded a scene, and made the dispatcher
    std::string order;
    const auto post = [&](char letter)
    { MainThreadDispatcher::EnqueueStatic([&, letter] { order += letter; }); };
    std::thread([&] { post('a'); }).join();
    CHECK(order.empty());
    test.Frames();
    CHECK(order == "a");

    MainThreadDispatcher::EnqueueStatic([] { throw std::runtime_error("broken"); });
    post('b');
    test.Frames();
    CHECK(order == "a");
    CHECK(test.TakeErrors() == std::vector<std::string>{"A callback failed: broken"});
    test.Frames();
    CHECK(order == "ab");
}

TEST_CASE("MainThreadDispatcher: there is one, through all scenes")
{
    engine::TestHost test;
    auto& dispatcher = PersistentComponent<MainThreadDispatcher>();
    engine::ObjectRef<engine::Object> second = test.Make();
    second->Add<MainThreadDispatcher>();
    CHECK_FALSE(second);
    test.Running.Scenes().Load(0);
    test.Frames();
    CHECK(&PersistentComponent<MainThreadDispatcher>() == &dispatcher);
}

TEST_CASE("RoutineRunner: one for all, replaced when it is destroyed")
{
    engine::TestHost test;
    const engine::ObjectRef<RoutineRunner> first = RoutineRunner::Instance();
    CHECK(&RoutineRunner::Instance() == first.Get());
    first->Owner().Destroy();
    CHECK(RoutineRunner::Instance().IsActiveAndEnabled());
}

} // namespace core
