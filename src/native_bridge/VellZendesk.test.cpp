/*
 * Runs the support desk against a simulated phone and checks the calls it makes and the events it
 * raises. The fixture builds the app, the groups and the desk on files in memory, proves that a
 * request before initialization throws, and then clears the call log. Tests move the clock, answer
 * as the phone would and read the log again. Unread messages, the time since the last request and
 * the last visit together decide whether the phone is asked.
 */
#include "native_bridge/VellZendesk.h"

#include "core/di/ContextExceptions.h"
#include "native_bridge/TestConfig.h"
#include "native_bridge/VellAbController.h"
#include "native_bridge/VellAppController.h"
#include "native_bridge/VellUtils.h"
#include "platform/phone/Modules.h"
#include "platform/phone/PhoneRun.h"

#include <fmt/ranges.h>

namespace native_bridge
{

namespace
{

struct ZendeskTest : platform::PhoneRun
{
    // Passing the same files to two fixtures lets the second one find what the first has saved, as
    // after a restart.
    explicit ZendeskTest(
        std::shared_ptr<platform::MemoryFiles> files = std::make_shared<platform::MemoryFiles>())
        : PhoneRun({}, std::move(files))
    {
        App.Initialize();
        Groups.Initialize();
        Phone->AddMethods("com.vellmont.stability.engine.StabilityPlugin",
            {{"GetAvailableDiskMemoryBytes", platform::Always(std::int64_t(7))}});
        Host.Frames();
        CHECK_THROWS_AS(Desk.ShowHelpCenter(), core::VNotInitializedException);
        Desk.Initialize();
        // Drops the calls of the start, so that a test sees just its own.
        TakeCalls();
    }

    /// Whether the phone is asked.
    bool Polls()
    {
        // Reading the log also empties it, so an earlier request isn't counted here again.
        Desk.RequestUnreadMessagesCount();
        const auto calls = TakeCalls();
        return std::ranges::count(calls, "ZendeskUtils.CheckTickets()") == 1;
    }
    void Answer(const std::string& count)
    {
        Phone->Replace("VTicketsCountUpdated", count);
        Host.Frames();
    }

    VellAppController App;
    VellAbController Groups;
    VellUtils Utils;
    TestConfig Config;
    VellZendesk Desk{App, Groups, Config, Utils};
};

} // namespace

// A parameter that is set again keeps its place and takes the new value: "5" turns from "en" into
// "ar" and still stands before "3". The quote in "e\"n" is gone from what is sent.
TEST_CASE("VellZendesk: tells the support desk about the player")
{
    ZendeskTest test;
    test.Phone->Send("VABTestUpdated", R"({"bot":"a","ads":"b"})");
    test.Host.Frames();
    test.Desk.SetCustomParameter(VellZendesk::GameplayLanguage, "e\"n");
    test.TakeCalls();
    const std::string fields =
        fmt::format(R"("1":"2026-03-01T12:00:00.0000000Z","2":"{}","4":"a,b")", test.App.Vuid());
    test.TakeCalls();
    test.Desk.ShowHelpCenter();
    test.Desk.SendTicketWithoutUI("It is fine", {{"5", "ar"}, {"6", "true"}});
    auto calls = test.TakeCalls();
    // Free storage is asked for along the way; this test compares just the calls to the support
    // desk.
    std::erase(calls, "StabilityPlugin.GetAvailableDiskMemoryBytes() = 7");
    CAPTURE(fmt::format("{}", calls));
    CHECK(
        calls ==
        std::vector<std::string>{"ZendeskUtils.ShowHelpCenter({" + fields + R"(,"5":"en","3":"7"}))",
            "ZendeskUtils.SendTicketWithoutUI({" + fields + R"(,"5":"ar","3":"7","6":"true"}, It is fine))"});
}

TEST_CASE("VellZendesk: when it asks for unread messages")
{
    ZendeskTest test;
    std::vector<int> heard;
    const auto updated =
        test.Desk.UpdateMessagesCount().Subscribe([&](int count) { heard.push_back(count); });
    CHECK(test.Polls());
    CHECK_FALSE(test.Polls()); // waits for the answer
    test.Answer("no number");
    CHECK_FALSE(test.Polls()); // a minute hasn't passed
    test.Host.Time.Advance(61);
    CHECK(test.Polls());
    test.Answer("3");
    // The unreadable answer raised the event too, with the count still at 0.
    CHECK(heard == std::vector<int>{0, 3});
    test.Host.Time.Advance(61);
    CHECK_FALSE(test.Polls()); // the player knows already

    // Opening the desk lifts the block that the 3 unread messages had set.
    test.Desk.ShowUserTickets();
    test.TakeCalls();
    int closings = 0;
    const auto closed = test.Desk.ZendeskClosed().Subscribe([&] { ++closings; });
    test.Host.Running.SetFocus(false);
    CHECK(closings == 0);
    test.Host.Running.SetFocus(true);
    CHECK(closings == 1);
    CHECK(test.TakeCalls() == std::vector<std::string>{"ZendeskUtils.CheckTickets()"}); // back from there
    test.Answer("0");
    CHECK(test.Desk.MessagesCount() == 0);

    test.Config.Receive({{"zendesk_requests_interval_sec", 600}, {"zendesk_days_after_ticket", 2}});
    // 599 seconds are within the interval of 600; the 2 more make 601, which is past it.
    test.Host.Time.Advance(599);
    CHECK_FALSE(test.Polls());
    test.Host.Time.Advance(2);
    CHECK(test.Polls());
    test.Answer("0");
    // The interval is long over, so it is the limit of two days since the visit that stops this
    // one.
    test.Host.Time.Advance(2 * 86'400);
    CHECK_FALSE(test.Polls());
}

// With the default of 10 days, day 9 still asks and day 11 doesn't. Were the saved date not read,
// the days would count from the first request and day 11 would ask as well.
TEST_CASE("VellZendesk: remembers when the player was there last")
{
    const auto files = std::make_shared<platform::MemoryFiles>();
    ZendeskTest(files).Desk.ShowHelpCenter();
    const std::pair<double, bool> cases[] = {{9, true}, {11, false}};
    for (const auto& [days, polls] : cases)
    {
        CAPTURE(days);
        ZendeskTest later(files);
        later.Host.Time.Advance(days * 86'400);
        CHECK(later.Polls() == polls);
    }
}

} // namespace native_bridge
