#include "engine/text/TextLayout.h"
#include "engine/text/FontLibrary.h"
#include "engine/text/Utf8.h"

#include <doctest/doctest.h>

namespace engine
{

namespace
{

ShapedText ShapeForTextLayout(std::string_view text, std::string_view language = "",
    ReadingDirection direction = ReadingDirection::LeftToRight)
{
    static const FontLibrary fonts;
    return ShapeText(RichText(text), fonts.Find("Bold", language), direction);
}

struct TextLayoutCase
{
    std::string_view Name;
    std::string_view Text;
    std::string_view Language;
    float Width;
    std::string_view Expected; ///< each row ends with '|'
};

void CheckTextLayout(std::span<const TextLayoutCase> cases, const TextStyle& style)
{
    for (const TextLayoutCase& c : cases)
    {
        CAPTURE(c.Name);
        const RichText text(c.Text);
        std::string joined;
        for (const TextRow& row : RowsOf(ShapeForTextLayout(c.Text, c.Language), style, {c.Width, 500}))
            joined += ToUtf8(std::u32string_view(text.Letters)
                                 .substr(std::size_t(row.First), std::size_t(row.Count))) +
                      '|';
        CHECK(joined == c.Expected);
    }
}

} // namespace

TEST_CASE("TextLayout: rows end where the language allows it")
{
    const TextLayoutCase cases[] = {
        {"at spaces", "Move all checkers home", "", 100, "Move all |checkers |home|"},
        {"line feeds, also two and at the end", "a\n\nb\n", "", 100, "a||b||"},
        {"a word wider than the room", "Donaudampfschiff", "", 80, "Donaudam|pfschiff|"},
        {"tags don't count", "Move <color=#FF0000>all</color> checkers", "", 100, "Move all |checkers|"},
        {"Thai without spaces", "ทอยลูกเต๋าแล้วเดินหมาก", "th", 110, "ทอยลูกเต๋าแล้ว|เดินหมาก|"},
        {"Chinese, no comma at the start of a row", "掷骰子，移入己方", "zh", 50, "掷骰|子，移|入己方|"},
        {"no room yet", "Move all checkers home", "", 0, "Move all checkers home|"},
    };
    CheckTextLayout(cases, {});
}

TEST_CASE("TextLayout: no word stands alone below even rows, which centred texts always have")
{
    TextStyle style;
    const ShapedText text = ShapeForTextLayout("Move all checkers home");
    const Vector2 room{150, 500};
    CHECK(RowsOf(text, style, room).back().Count == 4);
    style.HasEvenRows = true;
    CHECK(RowsOf(text, style, room).back().Count == 13);
    style.HasEvenRows = false;
    style.Horizontal = HorizontalAlignment::Centre;
    CHECK(RowsOf(text, style, room).back().Count == 13);
}

TEST_CASE("TextLayout: centred rows end with a phrase, or at least with a word")
{
    const TextLayoutCase cases[] = {
        {"Thai", "ทุกวันมีกระดานใหม่รอให้พิชิต ชนะแล้ววันนั้นจะได้ดาว", "th", 260,
            "ทุกวันมีกระดานใหม่รอให้พิชิต |ชนะแล้ววันนั้นจะได้ดาว|"},
        {"Chinese", "两个格位都被封住，棋子暂时回不来。", "zh", 200, "两个格位都被封住，|棋子暂时回不来。|"},
        {"a phrase that is much too short", "好，棋子暂时还回不来", "zh", 120, "好，棋子暂时|还回不来|"},
        {"a number stays with its word", "You play for 4 points", "", 140, "You play |for 4 points|"},
    };
    TextStyle style;
    style.Horizontal = HorizontalAlignment::Centre;
    CheckTextLayout(cases, style);
}

TEST_CASE("TextLayout: the size is the largest that fits")
{
    TextStyle style;
    style.IsSizeAutomatic = true;
    style.MaximumSize = 20;
    style.MinimumSize = 10;
    const ShapedText text = ShapeForTextLayout("Continue the match");
    const Vector2 full = PreferredSize(text, style);
    constexpr float TwoRows = 2.35f; // letter sizes: the space between them counts, that around them doesn't
    struct Case
    {
        std::string_view Name;
        Vector2 Room;
        float Size;
        int Rows;
    };
    const Case cases[] = {
        {"all of it fits", full, 20, 1},
        {"a little shrinking keeps one row", {full.X * 0.85f, 100}, 17, 1},
        {"before it shrinks too far it wraps", {full.X * 0.7f, 100}, 20, 2},
        {"one row needs the height of its letters", {full.X, 20}, 20, 1},
        {"two rows shrink to their height", {full.X * 0.6f, 15 * TwoRows}, 15, 2},
        {"never smaller than the minimum", {full.X * 0.2f, full.Y}, 10, 3},
        {"no room yet", {}, 20, 1},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(ChooseLetterSize(text, style, c.Room) == doctest::Approx(c.Size).epsilon(0.01));
        CHECK(RowsOf(text, style, c.Room).size() == std::size_t(c.Rows));
        CHECK(TextLayout::Place(text, style, {0, 0, c.Room.X, c.Room.Y}).LetterSize ==
              doctest::Approx(c.Size).epsilon(0.01));
    }
    // Line feeds count as well.
    CHECK(ChooseLetterSize(ShapeForTextLayout("a\nb"), style, {100, 12 * TwoRows}) ==
          doctest::Approx(12).epsilon(0.01));
}

TEST_CASE("TextLayout: preferred size")
{
    const ShapedText text = ShapeForTextLayout("Move all checkers home ");
    TextStyle style;
    const Vector2 whole = PreferredSize(text, style);
    CHECK(whole.Y == doctest::Approx(16 * 1.35f));
    CHECK(PreferredSize(ShapeForTextLayout("Move all checkers home"), style) == whole);
    CHECK(PreferredSize(text, style, 100).Y == doctest::Approx(3 * whole.Y));
    CHECK(PreferredSize(text, style, 100).X < 100);
    CHECK(PreferredSize(ShapeForTextLayout(""), style) == Vector2());
    style.Wraps = false;
    CHECK(PreferredSize(text, style, 100) == whole);
    style.LineSpacing = -0.2f;
    style.CharacterSpacing = 0.1f;
    CHECK(PreferredSize(text, style).Y == doctest::Approx(16 * 1.15f));
    CHECK(PreferredSize(text, style).X == doctest::Approx(whole.X + 21 * 1.6f));
}

TEST_CASE("TextLayout: alignments")
{
    const ShapedText text = ShapeForTextLayout("HUH");
    const float capital = InkOf(text, TextLayout::Place(text, {}, {}).Glyphs).Height;
    const float width = PreferredSize(text, {}).X;
    struct Case
    {
        HorizontalAlignment Horizontal;
        VerticalAlignment Vertical;
        Vector2 Middle;
    };
    const Rect room{100, 200, 300, 60};
    // Letters of size 16 in rows of 21.6.
    const Case cases[] = {
        {HorizontalAlignment::Left, VerticalAlignment::Top, {100 + width / 2, 260 - 10.8f}},
        {HorizontalAlignment::Centre, VerticalAlignment::Middle, {250, 230}},
        {HorizontalAlignment::Right, VerticalAlignment::Bottom, {400 - width / 2, 200 + 10.8f}},
        {HorizontalAlignment::GeometryCentre, VerticalAlignment::Midline, {250, 230}},
        {HorizontalAlignment::Justified, VerticalAlignment::Baseline, {100 + width / 2, 230 + capital / 2}},
        {HorizontalAlignment::Flush, VerticalAlignment::Capline, {100 + width / 2, 230}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(int(c.Horizontal));
        TextStyle style;
        style.Horizontal = c.Horizontal;
        style.Vertical = c.Vertical;
        const Vector2 middle = InkOf(text, TextLayout::Place(text, style, room).Glyphs).Centre();
        CHECK(middle.X == doctest::Approx(c.Middle.X).epsilon(0.002));
        CHECK(middle.Y == doctest::Approx(c.Middle.Y).epsilon(0.002));
    }
}

TEST_CASE("TextLayout: spaces fill a row, the last only when it is to be flush")
{
    const std::string_view words = "Move all checkers home";
    const ShapedText text = ShapeForTextLayout(words);
    TextStyle style;
    const auto rightEndOf = [&](HorizontalAlignment alignment, std::size_t glyph)
    {
        style.Horizontal = alignment;
        const TextLayout layout = TextLayout::Place(text, style, {0, 0, 150, 100});
        return layout.Glyphs[glyph].Pen.X + text.Glyphs[glyph].Advance * layout.Glyphs[glyph].Size;
    };
    const std::size_t endOfFirstRow = words.find(" home") - 1, last = words.size() - 2;
    CHECK(rightEndOf(HorizontalAlignment::Left, endOfFirstRow) < 140);
    CHECK(rightEndOf(HorizontalAlignment::Justified, endOfFirstRow) == doctest::Approx(150));
    CHECK(rightEndOf(HorizontalAlignment::Justified, last) < 60);
}

TEST_CASE("TextLayout: what doesn't fit can be cut")
{
    const ShapedText text = ShapeForTextLayout("Move all checkers home");
    TextStyle style;
    style.Overflow = TextOverflow::Cut;
    const auto letters = [&](Rect room) { return TextLayout::Place(text, style, room).Glyphs.size(); };
    CHECK(letters({0, 0, 100, 100}) == 20); // three rows, without the spaces at their ends
    CHECK(letters({0, 0, 100, 45}) == 16);
    CHECK(letters({0, 0, 100, 5}) == 8);
    style.Wraps = false;
    CHECK(letters({0, 0, 100, 100}) == 13);
}

TEST_CASE("TextLayout: languages that read from right to left")
{
    const auto wordsFromLeft = [](std::string_view text, ReadingDirection direction)
    {
        const ShapedText shaped = ShapeForTextLayout(text, "ar", direction);
        const RichText read(text);
        std::string shown;
        for (const TextLayout::Glyph& glyph : TextLayout::Place(shaped, {}, {0, 0, 500, 50}).Glyphs)
        {
            const auto letter = std::ranges::find_if(shaped.Letters, [&](const ShapedText::Letter& l)
                { return glyph.Index >= l.FirstGlyph && glyph.Index < l.FirstGlyph + l.GlyphCount; });
            AppendUtf8(shown, read.Letters[std::size_t(letter - shaped.Letters.begin())]);
        }
        return shown;
    };
    CHECK(wordsFromLeft("فاز Anna 21 (اب)", ReadingDirection::RightToLeft) == ")با( Anna 21 زاف");
    CHECK(wordsFromLeft("Anna: فاز 21!", ReadingDirection::LeftToRight) == "Anna: 21 زاف!");
    // Already joined, and in the order in which it is seen.
    CHECK(wordsFromLeft("21 \uFEAF\uFE8E\uFED3", ReadingDirection::LeftToRight) == "21 \uFEAF\uFE8E\uFED3");
}

TEST_CASE("TextLayout: letters have whole widths, their marks none")
{
    const auto advances = [](std::string_view text, std::string_view language = "")
    {
        TextStyle style;
        style.Size = 100;
        return fmt::format("{}", fmt::join(AdvancesOf(ShapeForTextLayout(text, language), style), " "));
    };
    CHECK(advances("fin") == "36 25 56");
    CHECK(advances("ที่", "th") == "64 0 0");
    CHECK(advances("<size=50%>f<size=20>f</size></size><size=wide>f</size>") == "18 7 36");
}

TEST_CASE("TextLayout: where a caret stands, and before which letter a finger puts it")
{
    static const FontLibrary fonts;
    TextStyle style;
    style.Horizontal = HorizontalAlignment::Leading;
    const Rect room{0, 0, 100, 200};
    const auto rowOf = [&](const LetterPlace& place) { return int((room.Top() - place.Box.Y) / 21 - 0.5f); };
    struct Case
    {
        std::string_view Name;
        std::string_view Text;
        std::size_t Letter;
        int Row;
        /// Compared with the letter before: 1 to its right, -1 to its left, 0 in the same place.
        int Way;
    };
    const Case cases[] = {
        {"behind a typed space", "a  ", 3, 0, 1},
        {"spaces where a row breaks take no room", "Move all  checkers", 9, 0, 0},
        {"before the next row's first letter", "Move all  checkers", 10, 1, -1},
        {"on an empty last row", "a\n", 2, 1, -1},
        {"before a line feed", "ab\nc", 2, 0, 1},
        {"Hebrew goes to the left", "שלום", 2, 0, -1},
        {"behind a typed space in Hebrew", "של ", 3, 0, -1},
        {"between two Chinese rows", "掷骰子移入己方", 6, 1, -1},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const ShapedText text =
            ShapeText(RichText::Plain(c.Text), fonts.Find("Bold"), ReadingDirection::AsEachLineBegins);
        const auto places = LetterPlaces(text, style, room);
        REQUIRE(places.size() == FromUtf8(c.Text).size() + 1);
        const LetterPlace &place = places[c.Letter], &before = places[c.Letter - 1];
        CHECK(rowOf(place) == c.Row);
        const float way = place.Caret - before.Caret;
        CHECK((way > 1) - (way < -1) == c.Way);
        for (std::size_t i = 0; i < places.size(); ++i)
            if (i == 0 || places[i].Caret != places[i - 1].Caret)
                CHECK(LetterAt(places, {places[i].Caret, places[i].Box.Centre().Y}) == i);
    }
}

} // namespace engine
