/*
 * Tests who is called by a raise, and in which order, while handlers throw, end, are replaced, or
 * destroy the event itself. Handlers write what they hear into locals, which are compared after
 * the raise.
 */
#include "engine/Event.h"

#include "engine/TestHost.h"

namespace engine
{

namespace
{

// Raise is private to the event's owner, so the tests raise through this one.
struct EventTestBell
{
    Event<EventTestBell, int> Rung;
    void Ring(int times) { Rung.Raise(times); }
};

} // namespace

TEST_CASE("Event: handlers hear in order, each from its subscription to its end")
{
    EventTestBell bell;
    std::vector<int> heard;
    auto first = bell.Rung.Subscribe([&](int times) { heard.push_back(times); });
    {
        auto second = bell.Rung.Subscribe([&](int times) { heard.push_back(times * 10); });
        bell.Ring(1);
    }
    bell.Ring(2);
    first.End();
    bell.Ring(3);
    CHECK(heard == std::vector{1, 10, 2});
    CHECK_FALSE(bell.Rung.HasSubscribers());
}

TEST_CASE("Event: a listener that throws is logged, and the next one hears all the same")
{
    TestHost test;
    EventTestBell bell;
    int heard = 0;
    const auto fails = bell.Rung.Subscribe([](int) { throw std::runtime_error("cracked"); });
    const auto hears = bell.Rung.Subscribe([&](int times) { heard += times; });
    // The failure of the first listener is logged, which calls this one, and it throws too. The
    // test expects one more error for that and no endless chain.
    const auto failsToo = test.Running.Logging().Written.Subscribe(
        [](LogType, const std::string&) { throw std::runtime_error("told again and again"); });
    bell.Ring(3);
    CHECK(heard == 3);
    CHECK(test.TakeErrors() == std::vector<std::string>{"A listener of EventTestBell failed: cracked",
                                   "A listener of the log failed"});
}

TEST_CASE("Event: changes during a raise")
{
    EventTestBell bell;
    std::vector<std::string> heard;
    // These are declared ahead of the handlers, since the first handler changes the subscriptions
    // of those behind it in the same raise.
    Subscription changes, ended, replaced, emptied, late;
    auto destroyed = std::make_unique<Subscription>();
    changes = bell.Rung.Subscribe(
        [&](int)
        {
            // Ended but not destroyed: the raise works on its snapshot and the holder still lives,
            // so this handler is called once more.
            ended.End();
            // The new handler is not in the snapshot. The old one is kept as Earlier, its holder
            // not marked destroyed, so it is still called in this raise.
            replaced = bell.Rung.Subscribe([&](int) { heard.push_back("replacement"); });
            destroyed.reset();
            // Assigning an empty subscription counts as destroying the old one, so its handler is
            // skipped at once, like the one reset above.
            emptied = {};
            late = bell.Rung.Subscribe([&](int) { heard.push_back("late"); });
            changes.End();
        });
    ended = bell.Rung.Subscribe([&](int) { heard.push_back("ended"); });
    replaced = bell.Rung.Subscribe([&](int) { heard.push_back("replaced"); });
    emptied = bell.Rung.Subscribe([&](int) { heard.push_back("emptied"); });
    *destroyed = bell.Rung.Subscribe([&](int) { heard.push_back("destroyed"); });

    bell.Ring(1);
    CHECK(heard == std::vector<std::string>{"ended", "replaced"});
    heard.clear();
    bell.Ring(1);
    CHECK(heard == std::vector<std::string>{"replacement", "late"});
}

TEST_CASE("Event: may end with its last handler")
{
    auto bell = std::make_unique<EventTestBell>();
    int count = 0;
    // The raise holds its own pointer to the handler list, so the second handler is still reached
    // after the event has gone.
    auto first = bell->Rung.Subscribe([&](int) { bell.reset(); });
    auto second = bell ? bell->Rung.Subscribe([&](int) { ++count; }) : Subscription();
    bell->Ring(1);
    CHECK(count == 1);
}

} // namespace engine
