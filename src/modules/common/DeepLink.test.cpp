#include "modules/common/DeepLink.h"

#include <doctest/doctest.h>

namespace modules::common
{

TEST_CASE("DeepLink: what a link says")
{
    struct Case
    {
        std::string_view Link;
        std::string_view Read; ///< empty for one that is none
    };
    const Case cases[] = {
        {"vellmontbackgammon://Preparation?EventId=12&ref",
            "vellmontbackgammon://preparation?eventid=12&ref="},
        {"app://universal?a=1&b&=c&d=&e=f=g", "app://universal?a=1&b=&d=&e=f=g"},
        {"app://universal?a=1&a=2", "app://universal?a=1"},
        {"app://universal?", "app://universal"},
        {"sample://x", "sample://x"},
        {"https://example.com/a", ""},
        {"http://example.com", ""},
        {"https://example.com?next=app://x", "https://example.com?next=app://x"},
        {"app://", ""},
        {"universal", ""},
        {"", ""},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Link);
        const auto link = DeepLink::Parse(c.Link);
        CHECK((link ? link->ToString() : "") == c.Read);
    }
}

TEST_CASE("DeepLink: numbers in parameters")
{
    const auto link = DeepLink::Parse("app://x?plain=7&plus=+7&minus=-7&large=4294967296&word=abc&none");
    REQUIRE(link);
    CHECK(link->NumberParameter<std::uint32_t>("plain") == 7u);
    CHECK(link->NumberParameter<std::uint32_t>("plus") == 7u);
    CHECK(link->NumberParameter<int>("minus") == -7);
    for (const char* name : {"minus", "large", "word", "none", "missing"})
    {
        CAPTURE(std::string_view(name));
        CHECK_FALSE(link->NumberParameter<std::uint32_t>(name));
    }
}

} // namespace modules::common
