#include "core/ArabicSupport.h"

#include "engine/text/FontLibrary.h"
#include "engine/text/TextLayout.h"

#include <doctest/doctest.h>

namespace core
{

TEST_CASE("ArabicSupport: joined letters in the order in which they are seen")
{
    struct Case
    {
        std::string_view Name;
        std::string_view Text;
        std::string_view Fixed;
        ArabicStyle Style;
    };
    const Case cases[] = {
        {"forms by their neighbours", "\u0628\u0628\u0628 \u0628", "\uFE8F \uFE90\uFE92\uFE91"},
        {"alef joins only the letter before", "\u0628\u0627\u0628", "\uFE8F\uFE8E\uFE91"},
        {"lam and alef are one letter", "\u0633\u0644\u0627\u0645", "\uFEE1\uFEFC\uFEB3"},
        {"marks are dropped and don't part letters", "\u0628\u064E\u0628", "\uFE90\uFE91"},
        {"marks stay behind their letters", "\u0628\u064E\u0628", "\uFE90\uFE91\u064E",
            {.ShowTashkeel = true}},
        {"a doubled letter's marks as one", "\u0628\u0651\u064E", "\uFC60\uFE8F",
            {.ShowTashkeel = true, .CombineTashkeel = true}},
        {"the order of reading", "\u0628\u0628 (1)", "\uFE91\uFE90 (1)",
            {.UseHinduNumbers = false, .IsVisual = false}},
        {"numbers read forwards, brackets turn", "\u0628 (12)", "(\u0661\u0662) \uFE8F"},
        {"Western digits", "\u0628 12", "12 \uFE8F", {.UseHinduNumbers = false}},
        {"a sign before a number", "\u00D716", "\u00D7\u0661\u0666"},
        {"a plain number", "12:30", "\u0661\u0662:\u0663\u0660"},
        {"a Latin word keeps its number", "Anna 21 \u0628 3", "\u0663 \uFE8F Anna 21"},
        {"lines keep their order", "\u0628\n\u0627", "\uFE8F\n\uFE8D"},
        {"places to fill in", "{0} \u0628 ~ {1:00}{0}", "{1:00}{0} ~ \uFE8F {0}"},
        {"behind a Latin word as well", "\u0628 Anna {0}", "Anna {0} \uFE8F"},
        {"coloured words keep their colours", "<#FF0000>\u0628</color> <#00FF00>\u0627</color>",
            "<#00FF00>\uFE8D</color> <#FF0000>\uFE8F</color>"},
        {"tags within tags and words", "<size=9>\u0628<#FF0000>\u0628</color></size> \u0627",
            "\uFE8D <size=9><#FF0000>\uFE90</color>\uFE91</size>"},
        {"a Latin line keeps its order", "Anna \u0628\u0628 12 (\u0627) wins",
            "Anna (\uFE8D) \u0661\u0662 \uFE90\uFE91 wins", {.Rtl = false}},
        {"empty", "", ""},
        {"Latin", "Anna wins (21)!", "Anna wins (21)!"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const std::string fixed = ArabicSupport::Fix(c.Text, c.Style);
        CHECK(fixed == c.Fixed);
        CHECK(ArabicSupport::Fix(fixed, c.Style) == fixed);
    }
    // A fixed word that was filled into another text stays as it is.
    CHECK(ArabicSupport::Fix("\u0628 \uFE90\uFE91 12") == "\u0661\u0662 \uFE90\uFE91 \uFE8F");
}

TEST_CASE("ArabicSupport: rows of fixed text, the beginning of the sentence first")
{
    const engine::FontList fonts = engine::FontLibrary().Find("Bold", "ar");
    const auto shape = [&](std::string_view text)
    { return engine::ShapeText(engine::RichText(text), fonts); };
    const engine::TextStyle style;
    const engine::Rect room{0, 0, 130, 100};
    const auto rowsOf = [&](const std::string& text) { return RowsOf(shape(text), style, room.Size()); };

    // "Move <all> your checkers home before Anna 21"
    const std::string fixed =
        ArabicSupport::Fix("\u0627\u0646\u0642\u0644 <#FF0000>\u062C\u0645\u064A\u0639</color> "
                           "\u0623\u062D\u062C\u0627\u0631\u0643 \u0642\u0628\u0644 Anna 21");
    const auto lines = ArabicSupport::FixLines(fixed, rowsOf);
    REQUIRE(lines);
    const std::string first =
        ArabicSupport::Fix("\u0627\u0646\u0642\u0644 <#FF0000>\u062C\u0645\u064A\u0639</color> "
                           "\u0623\u062D\u062C\u0627\u0631\u0643");
    CHECK(lines->substr(0, lines->find('\n')) == first);
    CHECK(ArabicSupport::FixLines(*lines, rowsOf) == std::nullopt);
    CHECK(ArabicSupport::FixLines("Latin text that takes two rows", rowsOf) == std::nullopt);

    // The component shows both alike.
    const auto shown = engine::TextLayout::Place(shape(fixed), style, room);
    const auto shownLines = engine::TextLayout::Place(shape(*lines), style, room);
    REQUIRE(shown.Glyphs.size() == shownLines.Glyphs.size());
    for (std::size_t i = 0; i < shown.Glyphs.size(); ++i)
        CHECK(shown.Glyphs[i].Pen == shownLines.Glyphs[i].Pen);
}

} // namespace core
