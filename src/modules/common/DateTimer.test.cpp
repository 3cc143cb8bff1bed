#include "modules/common/DateTimer.h"

#include "core/VTime.h"
#include "engine/TestHost.h"

namespace modules::common
{

TEST_CASE("DateTimer: calls back once, at the clock's time")
{
    engine::TestHost test;
    const engine::DateTime start = core::VTime::Now();
    std::vector<double> calls;
    DateTimer timer;
    const auto callBack = [&] { calls.push_back(core::VTime::Now().SecondsSince(start)); };
    const auto setClock = [&](double seconds) { test.Time.SetUtcNow(start.AddSeconds(seconds)); };
    timer.Start(start.AddSeconds(60), callBack);

    SUBCASE("that nobody touches")
    {
        test.Run(59.9);
        CHECK(calls.empty());
        test.Run(0.2);
    }
    SUBCASE("that is set back")
    {
        test.Run(30);
        setClock(0);
        test.Run(59.9);
        CHECK(calls.empty());
        test.Run(0.2);
    }
    SUBCASE("that is set forward")
    {
        setClock(60);
        test.Frames();
    }
    SUBCASE("also when it is started again for the same date")
    {
        timer.Start(start.AddSeconds(60), [] { FAIL("It waits already"); });
        test.Run(60.1);
    }
    REQUIRE(calls.size() == 1);
    CHECK(calls[0] == doctest::Approx(60).epsilon(0.001));
    CHECK_FALSE(timer.IsRunning());

    setClock(0);
    test.Run(61);
    CHECK(calls.size() == 1);
    timer.Start(core::VTime::Now(), callBack);
    CHECK(calls.size() == 2);
}

TEST_CASE("DateTimer: callbacks start and stop timers")
{
    engine::TestHost test;
    const engine::DateTime date = core::VTime::Now().AddSeconds(1);
    std::string calls;
    auto first = std::make_unique<DateTimer>();
    DateTimer second, third, fourth;
    first->Start(date,
        [&]
        {
            calls += '1';
            first.reset();
            second.Stop();
            fourth.Start(date.AddSeconds(1), [&] { calls += '4'; });
        });
    second.Start(date, [&] { calls += '2'; });
    third.Start(date, [&] { calls += '3'; });
    test.Run(1.1);
    CHECK(calls == "13");
    test.Run(1);
    CHECK(calls == "134");
}

} // namespace modules::common
