/*
 * Checks the exact JSON that events turn into, and what happens to those that lack a key or an id.
 * The first test sets a target that collects the events; the second sets none and reads them from
 * the host's log. Each has a host of its own, so a target set in one doesn't reach the other.
 */
#include "native_bridge/analytics/VellMontAnalytics.h"

#include "engine/TestHost.h"
#include "native_bridge/analytics/IAnalytics.h"

#include <fmt/format.h>

namespace native_bridge
{

namespace
{

// The value 3 differs from the name, so the test would notice if the number were sent.
enum class AnalyticsTestEvent
{
    level_won = 3,
};

struct CollectedAnalytics final : IAnalytics
{
    void SendEvent(std::string_view eventId, std::string_view json, bool withConsentParams) override
    {
        Events.push_back(fmt::format("{} {}{}", eventId, json, withConsentParams ? " with consent" : ""));
    }

    std::vector<std::string> Events;
};

} // namespace

TEST_CASE("VellMontAnalytics: parameters as they are sent")
{
    engine::TestHost host;
    const auto sent = std::make_shared<CollectedAnalytics>();
    SetAnalytics(sent);

    const auto date = engine::DateTime::From({2024, 3, 7, 14, 5, 9});
    // The byte must come out as the number 7 and not as a character, and the unsigned -1 as the
    // largest 64-bit value. The float is cut to seven digits, 0.1234568. The absent text leaves no
    // key behind, while the empty one does.
    VellMontAnalytics::Create("kinds")
        .AddParam("int", -3)
        .AddParam("byte", std::uint8_t(7))
        .AddParam("long", std::uint64_t(-1))
        .AddParam("bool", true)
        .AddParam("float", 1.5f)
        .AddParam("seven digits", 0.1234567891f)
        .AddParam("large", 1e20)
        .AddParam("small", 0.00001)
        .AddParam("double", 0.1)
        .AddParam("date", *date)
        .AddParam("enum", AnalyticsTestEvent::level_won)
        .AddParam("text", "q\"w\\\t\n\r\u00FC")
        .AddParamIfNotNull("absent", std::nullopt)
        .AddParamIfNotNull("empty", "")
        .AddParamWithValidation("valid", "a\"b\\c\td")
        .Send();
    // Without parameters the two braces alone are sent.
    VellMontAnalytics::Create(AnalyticsTestEvent::level_won).Send(true);
    CHECK(
        sent->Events ==
        std::vector<std::string>{
            R"(kinds {"int":-3,"byte":7,"long":18446744073709551615,"bool":true,"float":1.5,)"
            R"("seven digits":0.1234568,"large":1E+20,"small":1E-05,"double":0.1,"date":"03/07/2024 14:05:09",)"
            R"("enum":"level_won","text":"q\"w\\\t\n\rü","empty":"","valid":"abcd"})",
            "level_won {} with consent",
        });
}

// The empty key is reported as soon as it is added, so its report comes before the event, which
// still goes out with its score. The event without an id isn't sent; its report takes its place.
TEST_CASE("VellMontAnalytics: what can't be sent is reported")
{
    engine::TestHost host;
    VellMontAnalytics::Create("won").AddParam("", 1).AddParam("score", 3).Send();
    VellMontAnalytics::Create("").Send(false, "SendGameException");
    const auto report = [](std::string_view message)
    {
        // The doubled braces stand for single ones in the format text.
        return fmt::format(R"([analytics] game_handled_exception {{"module":"wrapper","source":"analytic",)"
                           R"("reason":"invalid_value","message":"{}","version":"2.17.0"}})",
            message);
    };
    CHECK(host.TakeTexts() == std::vector<std::string>{report("key is empty, caller: AddParam"),
                                  "[analytics] won {\"score\":3}",
                                  report("event_id is empty, caller: SendGameException/SendEvent")});
}

} // namespace native_bridge
