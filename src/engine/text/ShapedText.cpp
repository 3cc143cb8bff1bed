#include "engine/text/ShapedText.h"

#include "engine/Strings.h"
#include "engine/text/Utf8.h"

#include <hb.h>
#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <memory>
#include <string>

namespace engine
{

namespace
{

void ApplyTag(std::string_view tag, ShapedText::Style& style)
{
    const std::size_t equals = tag.find('=');
    const std::string_view name = tag.substr(0, equals);
    const std::string_view value = equals == tag.npos ? tag : tag.substr(equals + 1);
    if (name == "color" || tag.starts_with('#'))
    {
        if (const auto colour = TryParseColour(value))
        {
            style.Tint = colour->WithAlpha(1);
            style.Alpha = colour->A;
        }
    }
    else if (name == "alpha" && value.starts_with('#'))
    {
        if (const auto alpha = TryParseNumber<std::uint32_t>(value.substr(1), 16))
            style.Alpha = std::min(float(*alpha) / 255, 1.0f);
    }
    else if (name == "size")
    {
        const bool isShare = value.ends_with('%');
        const auto size = TryParseNumber<float>(value.substr(0, value.size() - isShare));
        if (!size || !(*size > 0 && *size < 1000)) return;
        style.Scale = isShare ? *size / 100 : 1;
        style.Size = isShare ? std::nullopt : size;
    }
}

/// Without both ends of the text.
template <UBreakIteratorType Kind, class Visit>
void ForEachBoundary(const std::u16string& text, Visit visit)
{
    static const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> boundaries = []
    {
        UErrorCode error = U_ZERO_ERROR;
        return std::unique_ptr<UBreakIterator, decltype(&ubrk_close)>(
            ubrk_open(Kind, "", nullptr, 0, &error), ubrk_close);
    }();
    UErrorCode error = U_ZERO_ERROR;
    ubrk_setText(boundaries.get(), text.data(), int(text.size()), &error);
    for (int i = ubrk_next(boundaries.get()); i != UBRK_DONE && i < int(text.size());
         i = ubrk_next(boundaries.get()))
        visit(std::size_t(i));
}

/// Shapes one paragraph after the other.
class TextShaper
{
public:
    TextShaper(const RichText& text, const FontList& fonts, ReadingDirection direction)
        : m_text(text.Letters), m_lines(text.Lines()), m_direction(direction),
          m_buffer(hb_buffer_create(), hb_buffer_destroy)
    {
        m_shaped.Fonts = fonts;
        m_shaped.Letters.resize(m_text.size());
        for (std::size_t i = 0; i < m_text.size(); ++i)
        {
            constexpr char32_t NoSpace = 0x200B;
            if (m_text[i] < ' ' && m_text[i] != '\n') m_text[i] = m_text[i] == '\t' ? U' ' : NoSpace;
            m_shaped.Letters[i].Style = text.TagsOf[i];
            m_shaped.Letters[i].IsSpace = IsSpace(m_text[i]);
        }
        for (const RichText::Tags& tags : text.TagSets)
        {
            ShapedText::Style& style = m_shaped.Styles.emplace_back();
            for (const std::string& tag : tags)
                ApplyTag(tag, style);
        }
    }

    ShapedText Shape()
    {
        for (const RichText::Line& line : m_lines)
            ShapeParagraph(line.First, line.End - line.First);
        return std::move(m_shaped);
    }

private:
    /// Letters of one face, script and direction.
    struct Run
    {
        std::uint32_t Face = 0;
        hb_script_t Script = HB_SCRIPT_COMMON;
        std::uint8_t Level = 0;

        bool operator==(const Run&) const = default;
    };

    static bool IsSpace(char32_t letter)
    {
        return letter == ' ' || (letter > 0xA0 && u_isUWhiteSpace(UChar32(letter)));
    }

    void ShapeParagraph(std::size_t first, std::size_t count)
    {
        const std::u32string_view letters = std::u32string_view(m_text).substr(first, count);
        const bool isRightToLeft = m_direction == ReadingDirection::RightToLeft;
        const bool isVisual = m_direction == ReadingDirection::LeftToRight && IsAlreadyShaped(letters);
        m_shaped.Paragraphs.push_back({int(first), int(count), isRightToLeft, isVisual});
        if (letters.empty() || m_shaped.Fonts.Faces.empty()) return;

        if (!isVisual) FindLevels(letters, first);
        std::size_t begin = 0;
        Run run = FindRun(letters, first, 0, {});
        for (std::size_t i = 1; i <= count; ++i)
        {
            const Run next = i < count ? FindRun(letters, first, i, run) : Run();
            if (i < count && next == run) continue;
            ShapeRun(letters, first, begin, i - begin, run);
            begin = i;
            run = next;
        }
        if (isVisual)
            FindSpaces(letters, first);
        else
            FindBreaks(letters, first);
    }

    void FindLevels(std::u32string_view letters, std::size_t first)
    {
        constexpr char32_t FirstRightToLeft = 0x590;
        const bool isRightToLeft = m_direction == ReadingDirection::RightToLeft;
        if (!isRightToLeft && std::ranges::max(letters) < FirstRightToLeft) return;

        const std::u16string units = OneUnitEach(letters);
        const std::unique_ptr<UBiDi, decltype(&ubidi_close)> bidi(ubidi_open(), ubidi_close);
        UErrorCode error = U_ZERO_ERROR;
        const UBiDiLevel level =
            m_direction == ReadingDirection::AsEachLineBegins ? UBIDI_DEFAULT_LTR : isRightToLeft;
        ubidi_setPara(bidi.get(), units.data(), int(units.size()), level, nullptr, &error);
        const UBiDiLevel* levels = ubidi_getLevels(bidi.get(), &error);
        if (U_FAILURE(error)) return;
        m_shaped.Paragraphs.back().Level = ubidi_getParaLevel(bidi.get());
        for (std::size_t i = 0; i < letters.size(); ++i)
            m_shaped.Letters[first + i].Level = levels[i];
    }

    /// Digits, marks, signs and spaces go with the letter before them.
    Run FindRun(std::u32string_view letters, std::size_t first, std::size_t place, const Run& before) const
    {
        const char32_t letter = letters[place];
        hb_script_t script = hb_unicode_script(hb_unicode_funcs_get_default(), letter);
        const bool isShared = script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED;
        if (isShared) script = before.Script;

        const auto& faces = m_shaped.Fonts.Faces;
        const auto hasLetter = [&](const auto& face) { return face->GlyphOf(letter) != 0; };
        std::uint32_t face = before.Face;
        if (!isShared || place == 0 || !hasLetter(faces[face]))
        {
            const auto found = std::ranges::find_if(faces, hasLetter);
            if (found != faces.end()) face = std::uint32_t(found - faces.begin());
        }
        return {face, script, m_shaped.Letters[first + place].Level};
    }

    void ShapeRun(
        std::u32string_view letters, std::size_t first, std::size_t begin, std::size_t count, const Run& run)
    {
        hb_buffer_t* buffer = m_buffer.get();
        hb_buffer_clear_contents(buffer);
        hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(letters.data()),
            int(letters.size()), unsigned(begin), int(count));
        hb_buffer_set_direction(buffer, run.Level % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, run.Script);
        // Each letter has a width of its own, and figures are as high as capitals.
        static constexpr hb_feature_t Features[] = {
            {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
            {HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
            {HB_TAG('l', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END}};
        hb_shape(m_shaped.Fonts.Faces[run.Face]->Shaping(), buffer, Features, std::size(Features));

        unsigned glyphCount = 0;
        const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &glyphCount);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
        constexpr float Unit = 1.0f / FontFace::ShapingUnits;
        for (unsigned i = 0; i < glyphCount; ++i)
        {
            ShapedText::Letter& letter = m_shaped.Letters[first + glyphs[i].cluster];
            if (letter.GlyphCount++ == 0) letter.FirstGlyph = std::uint32_t(m_shaped.Glyphs.size());
            const float advance = float(places[i].x_advance) * Unit;
            letter.Advance += advance;
            m_shaped.Glyphs.push_back({glyphs[i].codepoint, run.Face, advance,
                Vector2{float(places[i].x_offset), float(places[i].y_offset)} * Unit});
        }
    }

    void FindBreaks(std::u32string_view letters, std::size_t first)
    {
        using enum ShapedText::Break;
        const std::u16string units = OneUnitEach(letters);
        const auto breakBefore = [&](std::size_t i) -> ShapedText::Break&
        { return m_shaped.Letters[first + i].BreakBefore; };
        bool hasLongPhrases = false;
        ForEachBoundary<UBRK_LINE>(units,
            [&](std::size_t i)
            {
                breakBefore(i) = EndsPhrase(letters, i) ? Freely : InWord;
                hasLongPhrases |= breakBefore(i) == InWord;
            });
        if (!hasLongPhrases) return;
        ForEachBoundary<UBRK_WORD>(units,
            [&](std::size_t i)
            {
                if (breakBefore(i) == InWord) breakBefore(i) = InPhrase;
            });
    }

    /// Thai and Chinese have spaces and punctuation between phrases alone.
    static bool EndsPhrase(std::u32string_view letters, std::size_t end)
    {
        if (!IsSpace(letters[end - 1])) return u_ispunct(UChar32(letters[end - 1]));
        const bool isBehindNumber = end > 1 && u_isdigit(UChar32(letters[end - 2]));
        return !isBehindNumber && !u_isdigit(UChar32(letters[end]));
    }

    /// What stands as it is seen may only end at spaces: the comma that leads a word there belongs to it.
    /// Latin words and their numbers read the other way than the rows follow each other, and so stay
    /// together.
    void FindSpaces(std::u32string_view letters, std::size_t first)
    {
        const auto isLatin = [](char32_t letter)
        { return letter < FirstArabic && u_isalpha(UChar32(letter)); };
        bool isAfterLatin = false;
        for (std::size_t i = 0; i < letters.size(); ++i)
        {
            if (u_isalpha(UChar32(letters[i]))) isAfterLatin = isLatin(letters[i]);
            if (i == 0 || IsSpace(letters[i]) || !IsSpace(letters[i - 1])) continue;

            const auto next = std::find_if(letters.begin() + i, letters.end(),
                [](char32_t letter) { return u_isalnum(UChar32(letter)); });
            const bool isNextLatin =
                next != letters.end() && (isLatin(*next) || (*next >= '0' && *next <= '9'));
            m_shaped.Letters[first + i].BreakBefore =
                isAfterLatin && isNextLatin ? ShapedText::Break::AtNeed : ShapedText::Break::Freely;
        }
    }

    static constexpr char32_t FirstArabic = 0x600;

    std::u32string m_text;
    std::vector<RichText::Line> m_lines;
    ReadingDirection m_direction;
    std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> m_buffer;
    ShapedText m_shaped;
};

} // namespace

bool IsAlreadyShaped(std::u32string_view letters)
{
    // Without the signs for whole words, which people type too.
    return std::ranges::any_of(letters, [](char32_t letter)
        { return (letter >= 0xFB50 && letter <= 0xFBFF) || (letter >= 0xFE70 && letter <= 0xFEFC); });
}

ShapedText ShapeText(const RichText& text, const FontList& fonts, ReadingDirection direction)
{
    return TextShaper(text, fonts, direction).Shape();
}

} // namespace engine
