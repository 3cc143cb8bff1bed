#pragma once

#include "engine/text/TextRows.h"

#include <span>
#include <vector>

namespace engine
{

/// A text in its place.
struct TextLayout
{
    struct Glyph
    {
        /// Of `ShapedText::Glyphs`.
        std::uint32_t Index = 0;
        /// Of `ShapedText::Styles`.
        std::uint32_t Style = 0;
        /// On the baseline.
        Vector2 Pen;
        float Size = 0;
    };

    /// The style's, or the one that was chosen.
    float LetterSize = 0;
    std::vector<Glyph> Glyphs;

    /// The room is a rectangle in the coordinates of the glyphs, y upwards.
    static TextLayout Place(const ShapedText& text, const TextStyle& style, const Rect& room);
};

/// Where one letter stands, for the caret and the marking of a text field.
struct LetterPlace
{
    /// As wide as the letter, as high as its row.
    Rect Box;
    /// Where a caret before the letter stands: the side from which it is read.
    float Caret = 0;
};

/// One for each letter of a text in reading order, and one more for its end. Spaces at the end of a row keep
/// inside the room.
std::vector<LetterPlace> LetterPlaces(const ShapedText& text, const TextStyle& style, const Rect& room);

/// Before which letter a caret stands that is put there.
std::size_t LetterAt(std::span<const LetterPlace> places, Vector2 point);

/// What the glyphs cover.
Rect InkOf(const ShapedText& text, std::span<const TextLayout::Glyph> glyphs);

/// The style's, or the largest that fits.
float ChooseLetterSize(const ShapedText& text, const TextStyle& style, Vector2 room);

/// What the text takes up at its full size, in rows of at most this width. Nothing when it is empty.
Vector2 PreferredSize(const ShapedText& text, const TextStyle& style, float width = TextRows::AnyWidth);

/// In the order of the text: text that was shaped before begins at its end, so there the last row is the
/// upper.
std::vector<TextRow> RowsOf(const ShapedText& text, const TextStyle& style, Vector2 room);

/// Whole canvas units, one for each letter.
std::vector<int> AdvancesOf(const ShapedText& text, const TextStyle& style);

} // namespace engine
