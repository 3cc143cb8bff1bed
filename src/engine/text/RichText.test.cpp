#include "engine/text/RichText.h"

#include "engine/text/Utf8.h"

#include <doctest/doctest.h>

namespace engine
{

TEST_CASE("RichText: letters come apart from tags, and parts of a text keep them")
{
    struct Case
    {
        std::string_view Name;
        std::string_view Text;
        std::string_view Letters;
        std::size_t First;
        std::size_t Count;
        std::string_view Part;
    };
    const Case cases[] = {
        {"plain", "Grüße", "Grüße", 2, 2, "üß"},
        {"part of a colour", "a<color=#FF0000>bcd</color>e", "abcde", 2, 3, "<color=#FF0000>cd</color>e"},
        {"short colour", "<#FF0000>ab</color>c", "abc", 1, 2, "<#FF0000>b</color>c"},
        {"nested", "<size=20>a<color=#FF0000>b</color>c</size>", "abc", 1, 2,
            "<size=20><color=#FF0000>b</color>c</size>"},
        {"a name that is closed again", "a<title>b</title>", "ab", 1, 1, "<title>b</title>"},
        {"alpha up to the next", "<alpha=#80>a<alpha=#FF>b", "ab", 0, 2,
            "<alpha=#80>a</alpha><alpha=#FF>b</alpha>"},
        {"never closed", "a<size=20>bc", "abc", 2, 1, "<size=20>c</size>"},
        {"closed but never opened", "a</color>b", "ab", 0, 2, "ab"},
        {"a comparison", "5 < 7 > 6", "5 < 7 > 6", 2, 3, "< 7"},
        {"a player's name", "<Bob>", "<Bob>", 0, 4, "<Bob"},
        {"an open bracket at the end", "a<color=", "a<color=", 0, 99, "a<color="},
        {"no UTF-8", "a\xC3", "a\uFFFD", 1, 1, "\uFFFD"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const RichText text(c.Text);
        CHECK(ToUtf8(text.Letters) == c.Letters);
        CHECK(text.Part(c.First, c.Count) == c.Part);
    }
}

TEST_CASE("RichText: endless names in brackets take no time")
{
    std::string text;
    for (int i = 0; i < 100'000; ++i)
        text += "<b>";
    CHECK(RichText(text).Letters.size() == text.size());
}

} // namespace engine
