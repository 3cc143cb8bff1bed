#pragma once

#include "engine/text/ShapedText.h"
#include "engine/text/TextStyle.h"

#include <limits>
#include <vector>

namespace engine
{

/// Letters of a text: with the spaces at their end, without the line feed behind them.
struct TextRow
{
    int First = 0;
    int Count = 0;
    float Height = 0;
};

/// A text at one size, broken into rows.
class TextRows
{
public:
    struct Row : TextRow
    {
        /// Without the spaces at its ends.
        int FirstShown = 0;
        int EndShown = 0;
        float Width = 0;
        /// Of its largest letter.
        float LetterSize = 0;
        bool EndsParagraph = false;
        bool ReadsFromRight = false;
    };

    static constexpr float AnyWidth = std::numeric_limits<float>::infinity();

    /// Without a width, rows end at line feeds only. They end at no worse place than `worst`, if they can.
    TextRows(const ShapedText& text, const TextStyle& style, float size, float room = AnyWidth,
        ShapedText::Break worst = ShapedText::Break::InWord);

    /// Text that was shaped before begins at its end: there the last letters are in the upper row.
    const std::vector<Row>& FromTop() const { return m_rows; }
    Vector2 Size() const { return m_size; }
    /// Where a row ends, line feeds aside.
    ShapedText::Break WorstBreak() const { return m_worstBreak; }
    /// A row ends where it should not, since a word is wider than the room.
    bool HasCutWords() const { return m_worstBreak < ShapedText::Break::InWord; }

    float SizeOf(const ShapedText::Letter& letter) const;
    /// To the next letter.
    float AdvanceOf(const ShapedText::Letter& letter) const;

private:
    void BreakParagraph(const ShapedText::Paragraph& paragraph);
    int FindRowEnd(const ShapedText::Paragraph& paragraph, int begin);
    void AddRow(const ShapedText::Paragraph& paragraph, int first, int count);

    const ShapedText& m_text;
    const TextStyle& m_style;
    float m_letterSize;
    float m_room;
    ShapedText::Break m_worstWanted;
    std::vector<Row> m_rows;
    Vector2 m_size;
    ShapedText::Break m_worstBreak = ShapedText::Break::Freely;
};

} // namespace engine
