#pragma once

#include "engine/Math.h"
#include "engine/text/FontList.h"
#include "engine/text/RichText.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace engine
{

enum class ReadingDirection
{
    LeftToRight,
    RightToLeft,
    AsEachLineBegins, ///< by its first letter that has a direction, as players type in any language
};

/// A text whose letters have become glyphs of a font. It can be laid out at any size and width without being
/// shaped again. Lengths are shares of the letters' size.
struct ShapedText
{
    /// How well a row ends before a letter.
    enum class Break : std::uint8_t
    {
        Never,
        AtNeed,   ///< only when the row has no better place
        InWord,   ///< in Chinese, which may be broken anywhere
        InPhrase, ///< between two words that belong together, or beside a number
        Freely,
    };

    struct Glyph
    {
        std::uint32_t Index = 0;
        std::uint32_t Face = 0;
        float Advance = 0;
        Vector2 Offset;
    };

    /// Letters that are drawn as one, such as a vowel and its marks, are the first's: the others have neither
    /// glyphs nor width.
    struct Letter
    {
        /// Its glyphs, from left to right.
        std::uint32_t FirstGlyph = 0;
        std::uint32_t GlyphCount = 0;
        float Advance = 0;
        std::uint32_t Style = 0;
        /// Odd when it reads from right to left.
        std::uint8_t Level = 0;
        bool IsSpace = false;
        Break BreakBefore = Break::Never;
    };

    /// What tags say about letters.
    struct Style
    {
        std::optional<Colour> Tint;
        float Alpha = 1;
        /// Of the letters, when it doesn't follow that of the text.
        std::optional<float> Size;
        float Scale = 1;
    };

    /// Between two line feeds.
    struct Paragraph
    {
        int First = 0;
        int Count = 0;
        std::uint8_t Level = 0;
        /// Was shaped before and stands in the order in which it is seen: it begins at its end, so its last
        /// row is the upper one.
        bool IsVisual = false;
    };

    FontList Fonts;
    std::vector<Glyph> Glyphs;
    std::vector<Letter> Letters;
    std::vector<Style> Styles;
    std::vector<Paragraph> Paragraphs;
};

/// Has Arabic letters in the form that their neighbours give them.
bool IsAlreadyShaped(std::u32string_view letters);

ShapedText ShapeText(
    const RichText& text, const FontList& fonts, ReadingDirection direction = ReadingDirection::LeftToRight);

} // namespace engine
