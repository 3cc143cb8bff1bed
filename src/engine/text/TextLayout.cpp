#include "engine/text/TextLayout.h"

#include <unicode/ubidi.h>

#include <algorithm>
#include <numeric>

namespace engine
{

namespace
{

float FullLetterSize(const TextStyle& style)
{
    return style.IsSizeAutomatic ? style.MaximumSize : style.Size;
}

/// Between two sizes the largest that fits, or the smaller one.
template <class Fits>
float LargestFitting(float smallest, float largest, Fits fits)
{
    if (fits(largest)) return largest;
    constexpr int Steps = 8;
    for (int i = 0; i < Steps; ++i)
    {
        const float middle = (smallest + largest) / 2;
        (fits(middle) ? smallest : largest) = middle;
    }
    return smallest;
}

/// Even rows are about as wide as one another: no word stands alone below them. They end with a phrase, or
/// at least with a word, where they needn't be much wider for it.
TextRows BreakRows(const ShapedText& text, const TextStyle& style, float size, float room)
{
    constexpr float WiderForPhrases = 1.4f;

    if (!style.Wraps) return {text, style, size};

    TextRows rows(text, style, size, room);
    const bool areEven = style.HasEvenRows || style.Horizontal == HorizontalAlignment::Centre ||
                         style.Horizontal == HorizontalAlignment::GeometryCentre;
    const std::size_t count = rows.FromTop().size();
    if (!areEven || count == text.Paragraphs.size() || rows.HasCutWords()) return rows;

    const auto breakEvenly = [&](float widest, ShapedText::Break worst)
    {
        const auto needsMoreRows = [&](float width)
        {
            const TextRows narrower(text, style, size, width, worst);
            return narrower.FromTop().size() > count || narrower.HasCutWords();
        };
        const float width = LargestFitting(0.4f * widest, widest, needsMoreRows);
        return TextRows(text, style, size, std::min(widest, width + widest / 256), worst);
    };
    using enum ShapedText::Break;
    const TextRows narrowest = breakEvenly(rows.Size().X, InWord);
    const float widest = std::min(room, WiderForPhrases * narrowest.Size().X);
    for (const ShapedText::Break worst : {Freely, InPhrase})
    {
        if (narrowest.WorstBreak() >= worst) return narrowest;
        const TextRows better = breakEvenly(widest, worst);
        if (better.FromTop().size() == count && !better.HasCutWords()) return better;
    }
    return narrowest;
}

class TextPlacer
{
public:
    TextPlacer(const ShapedText& text, const TextStyle& style, const Rect& room)
        : m_text(text), m_style(style), m_room(room), m_size(ChooseLetterSize(text, style, room.Size())),
          m_rows(BreakRows(text, style, m_size, room.Width))
    {
        m_layout.LetterSize = m_size;
    }

    TextLayout Place()
    {
        float top = TopOfRows();
        const float lowest =
            m_style.Overflow == TextOverflow::Cut ? m_room.Y - Tolerance : -TextRows::AnyWidth;
        for (const TextRows::Row& row : m_rows.FromTop())
        {
            const bool isFirst = &row == &m_rows.FromTop().front();
            if (!isFirst && top - row.Height < lowest) break;
            PlaceRow(row, top - row.Height / 2 - m_text.Fonts.Middle * row.LetterSize);
            top -= row.Height;
        }
        if (m_style.Vertical == VerticalAlignment::Midline)
            Move(0, {0, m_room.Centre().Y - InkFrom(0).Centre().Y});
        return std::move(m_layout);
    }

    std::vector<LetterPlace> LetterPlaces()
    {
        std::vector<LetterPlace> places(m_text.Letters.size() + 1);
        float bottom = TopOfRows();
        for (const TextRows::Row& row : m_rows.FromTop())
        {
            bottom -= row.Height;
            const float left = LeftOf(row);
            ForEachLetter(row,
                [&](int place, float x, float width)
                {
                    const bool isBackwards = m_text.Letters[std::size_t(place)].Level % 2;
                    places[std::size_t(place)] = {
                        {x, bottom, width, row.Height}, isBackwards ? x + width : x};
                });
            PlaceRowEnd(row, row.ReadsFromRight ? left : left + row.Width, bottom, places);
        }
        return places;
    }

private:
    static constexpr float Tolerance = 0.01f;

    float TopOfRows() const
    {
        const TextRows::Row& first = m_rows.FromTop().front();
        const float middle = m_room.Centre().Y;
        switch (m_style.Vertical)
        {
        case VerticalAlignment::Top:
            return m_room.Top();
        case VerticalAlignment::Bottom:
            return m_room.Y + m_rows.Size().Y;
        case VerticalAlignment::Capline:
            return middle + first.Height / 2;
        case VerticalAlignment::Baseline:
            return middle + first.Height / 2 + m_text.Fonts.Middle * first.LetterSize;
        case VerticalAlignment::Middle:
        case VerticalAlignment::Midline:
            break;
        }
        return middle + m_rows.Size().Y / 2;
    }

    void PlaceRow(const TextRows::Row& row, float baseline)
    {
        const std::size_t firstGlyph = m_layout.Glyphs.size();
        ForEachLetter(row,
            [&](int place, float x, float)
            {
                const ShapedText::Letter& letter = m_text.Letters[std::size_t(place)];
                const float size = m_rows.SizeOf(letter);
                Vector2 pen{x, baseline};
                for (std::uint32_t i = letter.FirstGlyph; i < letter.FirstGlyph + letter.GlyphCount; ++i)
                {
                    const ShapedText::Glyph& glyph = m_text.Glyphs[i];
                    m_layout.Glyphs.push_back({i, letter.Style, pen + glyph.Offset * size, size});
                    pen.X += glyph.Advance * size;
                }
            });
        if (m_style.Horizontal == HorizontalAlignment::GeometryCentre)
            Move(firstGlyph, {m_room.Centre().X - InkFrom(firstGlyph).Centre().X, 0});
        if (m_style.Overflow == TextOverflow::Cut) CutSides(firstGlyph);
    }

    /// From left to right: its place in the text, where it begins and how wide it is.
    template <class Visit>
    void ForEachLetter(const TextRows::Row& row, Visit visit)
    {
        const float perSpace = SpaceToFill(row, m_room.Width - row.Width);
        float x = LeftOf(row);
        OrderLetters(row);
        for (const int place : m_order)
        {
            const ShapedText::Letter& letter = m_text.Letters[std::size_t(row.FirstShown + place)];
            const float width = m_rows.AdvanceOf(letter) + (letter.IsSpace ? perSpace : 0);
            visit(row.FirstShown + place, x, width);
            x += width;
        }
    }

    float LeftOf(const TextRows::Row& row) const
    {
        const float free = m_room.Width - row.Width;
        return m_room.X + (SpaceToFill(row, free) > 0 ? 0 : free * StartOf(row));
    }

    /// The spaces there, and what follows: the end of the line or of the text, or what the next row places.
    void PlaceRowEnd(const TextRows::Row& row, float x, float bottom, std::vector<LetterPlace>& places) const
    {
        for (int i = row.EndShown; i <= row.First + row.Count; ++i)
        {
            const bool isTyped = i < row.First + row.Count && row.EndsParagraph;
            const float width = isTyped ? m_rows.AdvanceOf(m_text.Letters[std::size_t(i)]) : 0;
            const float next = row.ReadsFromRight ? std::max(x - width, std::min(x, m_room.X))
                                                  : std::min(x + width, std::max(x, m_room.Right()));
            places[std::size_t(i)] = {{std::min(x, next), bottom, std::abs(next - x), row.Height}, x};
            x = next;
        }
    }

    /// How much wider each space of a row becomes.
    float SpaceToFill(const TextRows::Row& row, float free) const
    {
        const bool isFilled = m_style.Horizontal == HorizontalAlignment::Flush ||
                              (m_style.Horizontal == HorizontalAlignment::Justified && !row.EndsParagraph);
        if (!isFilled || free <= 0) return 0;
        const auto spaces =
            std::count_if(m_text.Letters.begin() + row.FirstShown, m_text.Letters.begin() + row.EndShown,
                [](const ShapedText::Letter& letter) { return letter.IsSpace; });
        return spaces > 0 ? free / float(spaces) : 0;
    }

    /// How much of the free room lies before a row.
    float StartOf(const TextRows::Row& row) const
    {
        switch (m_style.Horizontal)
        {
        case HorizontalAlignment::Left:
            return 0;
        case HorizontalAlignment::Right:
            return 1;
        case HorizontalAlignment::Centre:
        case HorizontalAlignment::GeometryCentre:
            return 0.5f;
        case HorizontalAlignment::Leading:
        case HorizontalAlignment::Justified:
        case HorizontalAlignment::Flush:
            break;
        }
        return row.ReadsFromRight ? 1 : 0;
    }

    /// The letters of a row from left to right, counted from the first shown.
    void OrderLetters(const TextRows::Row& row)
    {
        m_order.resize(std::size_t(row.EndShown - row.FirstShown));
        std::iota(m_order.begin(), m_order.end(), 0);
        m_levels.clear();
        for (int i = row.FirstShown; i < row.EndShown; ++i)
            m_levels.push_back(m_text.Letters[std::size_t(i)].Level);
        const bool isMixed = std::ranges::any_of(m_levels, [](UBiDiLevel level) { return level > 0; });
        if (isMixed) ubidi_reorderVisual(m_levels.data(), int(m_levels.size()), m_order.data());
    }

    Rect InkFrom(std::size_t firstGlyph) const
    {
        return InkOf(m_text, std::span(m_layout.Glyphs).subspan(firstGlyph));
    }

    void Move(std::size_t firstGlyph, Vector2 way)
    {
        for (std::size_t i = firstGlyph; i < m_layout.Glyphs.size(); ++i)
            m_layout.Glyphs[i].Pen += way;
    }

    void CutSides(std::size_t firstGlyph)
    {
        const auto isOutside = [this](const TextLayout::Glyph& placed)
        {
            const float end = placed.Pen.X + m_text.Glyphs[placed.Index].Advance * placed.Size;
            return placed.Pen.X < m_room.X - Tolerance || end > m_room.Right() + Tolerance;
        };
        auto& glyphs = m_layout.Glyphs;
        glyphs.erase(std::remove_if(glyphs.begin() + std::ptrdiff_t(firstGlyph), glyphs.end(), isOutside),
            glyphs.end());
    }

    const ShapedText& m_text;
    const TextStyle& m_style;
    Rect m_room;
    float m_size;
    TextRows m_rows;
    TextLayout m_layout;
    std::vector<int> m_order;
    std::vector<UBiDiLevel> m_levels;
};

} // namespace

TextLayout TextLayout::Place(const ShapedText& text, const TextStyle& style, const Rect& room)
{
    return TextPlacer(text, style, room).Place();
}

std::vector<LetterPlace> LetterPlaces(const ShapedText& text, const TextStyle& style, const Rect& room)
{
    return TextPlacer(text, style, room).LetterPlaces();
}

std::size_t LetterAt(std::span<const LetterPlace> places, Vector2 point)
{
    const auto isInRowOf = [&](std::size_t one, std::size_t other)
    { return places[one].Box.Y == places[other].Box.Y; };
    std::size_t first = 0;
    for (std::size_t i = 1; i < places.size() && point.Y < places[first].Box.Y; ++i)
        if (!isInRowOf(first, i)) first = i;

    std::size_t nearest = first;
    float distance = TextRows::AnyWidth;
    const auto look = [&](std::size_t letter, float x)
    {
        if (std::abs(point.X - x) >= distance) return;
        distance = std::abs(point.X - x);
        nearest = letter;
    };
    std::size_t end = first;
    for (; end < places.size() && isInRowOf(first, end); ++end)
        look(end, places[end].Caret);
    // Behind the last letter of a row without a space there, such as a Chinese one.
    const LetterPlace& last = places[end - 1];
    if (end < places.size()) look(end, 2 * last.Box.Centre().X - last.Caret);
    return nearest;
}

Rect InkOf(const ShapedText& text, std::span<const TextLayout::Glyph> glyphs)
{
    Vector2 min{TextRows::AnyWidth, TextRows::AnyWidth}, max = -min;
    for (const TextLayout::Glyph& placed : glyphs)
    {
        const ShapedText::Glyph& glyph = text.Glyphs[placed.Index];
        const Rect ink = text.Fonts.Faces[glyph.Face]->InkOf(glyph.Index);
        if (ink.Width <= 0) continue;
        const Vector2 lower = placed.Pen + ink.Min() * placed.Size;
        const Vector2 upper = placed.Pen + ink.Max() * placed.Size;
        min = {std::min(min.X, lower.X), std::min(min.Y, lower.Y)};
        max = {std::max(max.X, upper.X), std::max(max.Y, upper.Y)};
    }
    return min.X <= max.X ? Rect::Between(min, max) : Rect();
}

float ChooseLetterSize(const ShapedText& text, const TextStyle& style, Vector2 room)
{
    if (!style.IsSizeAutomatic || room.X <= 0 || room.Y <= 0) return FullLetterSize(style);

    constexpr float Tolerance = 0.01f;
    const auto fits = [&](float size, float width)
    {
        const TextRows rows(text, style, size, width);
        // Half of the space between rows also lies above the first and below the last, where none is needed.
        const float spaceAround = std::max(0.f, size * (text.Fonts.Pitch + style.LineSpacing - 1));
        return !rows.HasCutWords() && rows.Size().X <= room.X + Tolerance &&
               rows.Size().Y - spaceAround <= room.Y + Tolerance;
    };
    const auto fitsUnwrapped = [&](float size) { return fits(size, TextRows::AnyWidth); };
    if (!style.Wraps) return LargestFitting(style.MinimumSize, style.MaximumSize, fitsUnwrapped);

    constexpr float ShrinksBeforeWrapping = 0.8f;
    const float least = std::max(style.MinimumSize, style.MaximumSize * ShrinksBeforeWrapping);
    if (style.ShrinksFirst && fitsUnwrapped(least))
        return LargestFitting(least, style.MaximumSize, fitsUnwrapped);
    return LargestFitting(
        style.MinimumSize, style.MaximumSize, [&](float size) { return fits(size, room.X); });
}

Vector2 PreferredSize(const ShapedText& text, const TextStyle& style, float width)
{
    if (text.Letters.empty()) return {};
    return BreakRows(text, style, FullLetterSize(style), width).Size();
}

std::vector<TextRow> RowsOf(const ShapedText& text, const TextStyle& style, Vector2 room)
{
    const TextRows rows = BreakRows(text, style, ChooseLetterSize(text, style, room), room.X);
    std::vector<TextRow> list(rows.FromTop().begin(), rows.FromTop().end());
    std::ranges::sort(list, {}, &TextRow::First);
    return list;
}

std::vector<int> AdvancesOf(const ShapedText& text, const TextStyle& style)
{
    const TextRows rows(text, style, FullLetterSize(style));
    std::vector<int> advances;
    for (const ShapedText::Letter& letter : text.Letters)
        advances.push_back(int(std::lround(rows.AdvanceOf(letter))));
    return advances;
}

} // namespace engine
