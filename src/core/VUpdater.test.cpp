#include "core/VUpdater.h"

#include "engine/TestHost.h"

namespace core
{

namespace
{

struct VUpdaterTestService final : IVUpdate
{
    void VUpdate() override
    {
        ++Calls;
        if (OnCall) std::exchange(OnCall, nullptr)();
    }

    int Calls = 0;
    std::function<void()> OnCall;
};

} // namespace

TEST_CASE("VUpdater: services come and go inside each other's calls")
{
    engine::TestHost test;
    VUpdaterTestService first, late;
    auto leaving = std::make_unique<VUpdaterTestService>();
    VUpdater& updater = VUpdater::Instance();
    updater.Add(first);
    updater.Add(*leaving);
    first.OnCall = [&]
    {
        updater.Remove(*leaving);
        leaving.reset();
        updater.Add(late);
        throw std::runtime_error("a failing one doesn't hold up the others");
    };
    test.Frames();
    CHECK(test.TakeErrors().size() == 1);
    CHECK(late.Calls == 1);
    test.Frames();
    CHECK(first.Calls == 2);
    CHECK(late.Calls == 2);
}

} // namespace core
