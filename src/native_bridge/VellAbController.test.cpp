#include "native_bridge/VellAbController.h"

#include "native_bridge/VellInitializationException.h"
#include "platform/phone/PhoneRun.h"

#include <fmt/ranges.h>

namespace native_bridge
{

namespace
{

struct AbTest : platform::PhoneRun
{
    AbTest()
    {
        Phone->Replace("VABTestUpdated", {});
        Ready = Groups.Initialized().Subscribe([this](auto&) { Heard += "ready "; });
        Updated = Groups.ActualGroupsUpdated().Subscribe(
            [this](const std::vector<std::string>& groups) { Heard += fmt::format("{} ", groups); });
        Groups.Initialize();
    }

    std::string Receive(const std::string& groups)
    {
        Phone->Send("VABTestUpdated", groups);
        Host.Frames();
        return std::exchange(Heard, {});
    }

    VellAbController Groups;
    std::string Heard;
    engine::Subscription Ready, Updated;
};

} // namespace

TEST_CASE("VellAbController: learns groups and never forgets one")
{
    AbTest test;
    CHECK_THROWS_AS(test.Groups.GetGroup("bot"), VellInitializationException);
    const std::pair<std::string, std::string_view> cases[] = {
        {R"({"bot":"b","ads":"a","none":""})", R"(ready ["b", "a"] )"},
        {R"({"bot":"b","ads":"a"})", ""},
        {R"({"ads":"c","dice":"a"})", R"(["b", "c", "a"] )"},
        {R"({"bot":)", ""},
        {"{}", ""},
    };
    for (const auto& [message, heard] : cases)
    {
        CAPTURE(message);
        CHECK(test.Receive(message) == heard);
    }
    CHECK(test.Groups.GetGroup("bot") == "b");
    CHECK(test.Groups.GetGroup("none") == "");
    CHECK_FALSE(test.Groups.GetGroup("Bot"));
}

TEST_CASE("VellAbController: is ready without groups when the message is damaged")
{
    AbTest damaged;
    CHECK(damaged.Receive("[1]") == "ready [] ");
    CHECK(damaged.Host.TakeTexts().back() ==
          R"([analytics] game_handled_exception {"module":"wrapper","source":"[ab]","reason":"parse_error",)"
          R"("object":"abTestsJson","message":"[1]","version":"2.17.0"})");
}

TEST_CASE("VellAbController: a silent phone holds nobody up")
{
    AbTest silent;
    silent.Host.Run(2.9);
    CHECK(silent.Heard.empty());
    silent.Host.Run(0.2);
    CHECK(std::exchange(silent.Heard, {}) == "ready ");
    CHECK(silent.Receive("{}").empty());
    CHECK(silent.Receive(R"({"bot":"b"})") == R"(["b"] )");
}

} // namespace native_bridge
