#include "engine/text/TextRows.h"

#include <algorithm>

namespace engine
{

namespace
{

// A size that was chosen to fit must fit in spite of rounding.
constexpr float RowTolerance = 0.01f;

} // namespace

TextRows::TextRows(
    const ShapedText& text, const TextStyle& style, float size, float room, ShapedText::Break worst)
    : m_text(text), m_style(style), m_letterSize(size), m_room(room > 0 ? room + RowTolerance : AnyWidth),
      m_worstWanted(worst)
{
    for (const ShapedText::Paragraph& paragraph : text.Paragraphs)
        BreakParagraph(paragraph);
    for (const Row& row : m_rows)
        m_size = {std::max(m_size.X, row.Width), m_size.Y + row.Height};
}

float TextRows::SizeOf(const ShapedText::Letter& letter) const
{
    const ShapedText::Style& style = m_text.Styles[letter.Style];
    return style.Size.value_or(m_letterSize) * style.Scale;
}

float TextRows::AdvanceOf(const ShapedText::Letter& letter) const
{
    return letter.GlyphCount == 0 ? 0 : (letter.Advance + m_style.CharacterSpacing) * SizeOf(letter);
}

void TextRows::BreakParagraph(const ShapedText::Paragraph& paragraph)
{
    int begin = 0;
    do
    {
        const int end = FindRowEnd(paragraph, begin);
        AddRow(paragraph, paragraph.IsVisual ? paragraph.Count - end : begin, end - begin);
        begin = end;
    } while (begin < paragraph.Count);
}

/// Places count in the order of reading, which is backwards in text that was shaped before.
int TextRows::FindRowEnd(const ShapedText::Paragraph& paragraph, int begin)
{
    const auto* letters = m_text.Letters.data() + paragraph.First;
    const bool isBackwards = paragraph.IsVisual;
    const auto letterAt = [&](int place) -> const ShapedText::Letter&
    { return letters[isBackwards ? paragraph.Count - 1 - place : place]; };

    using enum ShapedText::Break;
    float width = 0;
    bool hasWord = false;
    int wordsEnd = begin, neededEnd = begin, lettersEnd = begin;
    ShapedText::Break wordsBreak = Freely;
    for (int i = begin; i < paragraph.Count; ++i)
    {
        const ShapedText::Letter& letter = letterAt(i);
        if (i > begin)
        {
            const ShapedText::Letter& behindCut = isBackwards ? letterAt(i - 1) : letter;
            if (behindCut.BreakBefore >= m_worstWanted)
            {
                wordsEnd = i;
                wordsBreak = behindCut.BreakBefore;
            }
            if (behindCut.BreakBefore == AtNeed) neededEnd = i;
            if (behindCut.GlyphCount > 0) lettersEnd = i;
        }
        // Spaces never make a row too wide.
        const float advance = AdvanceOf(letter);
        if (letter.IsSpace)
        {
            if (hasWord || !isBackwards) width += advance;
            continue;
        }
        width += advance;
        const bool isFull = width - m_style.CharacterSpacing * SizeOf(letter) > m_room;
        if (isFull && wordsEnd > begin)
        {
            m_worstBreak = std::min(m_worstBreak, wordsBreak);
            return wordsEnd;
        }
        if (isFull && lettersEnd > begin)
        {
            m_worstBreak = Never;
            return neededEnd > begin ? neededEnd : lettersEnd;
        }
        hasWord = true;
    }
    return paragraph.Count;
}

void TextRows::AddRow(const ShapedText::Paragraph& paragraph, int first, int count)
{
    Row row;
    row.First = paragraph.First + first;
    row.Count = count;
    row.ReadsFromRight = paragraph.IsVisual || paragraph.Level % 2;
    row.EndsParagraph = paragraph.IsVisual ? first == 0 : first + count == paragraph.Count;

    const auto& letters = m_text.Letters;
    row.FirstShown = row.First;
    row.EndShown = row.First + count;
    while (row.EndShown > row.FirstShown && letters[row.EndShown - 1].IsSpace)
        --row.EndShown;
    while (paragraph.IsVisual && row.FirstShown < row.EndShown && letters[row.FirstShown].IsSpace)
        ++row.FirstShown;

    for (int i = row.FirstShown; i < row.EndShown; ++i)
    {
        row.Width += AdvanceOf(letters[i]);
        row.LetterSize = std::max(row.LetterSize, SizeOf(letters[i]));
    }
    if (row.EndShown > row.FirstShown)
        row.Width -= m_style.CharacterSpacing * SizeOf(letters[row.EndShown - 1]);
    else
        row.LetterSize = m_letterSize;
    row.Height = row.LetterSize * (m_text.Fonts.Pitch + m_style.LineSpacing);
    m_rows.push_back(row);
}

} // namespace engine
