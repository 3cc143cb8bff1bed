#include "engine/text/LetterQuads.h"

#include "engine/text/DistanceField.h"

namespace engine
{

namespace
{

class LetterLister
{
public:
    LetterLister(const ShapedText& text, const TextLayout& layout, const TextLook& look, GlyphAtlas& atlas)
    {
        m_letters.reserve(layout.Glyphs.size());
        for (const TextLayout::Glyph& placed : layout.Glyphs)
        {
            const ShapedText::Glyph& glyph = text.Glyphs[placed.Index];
            const GlyphAtlas::Letter* found = atlas.Find(*text.Fonts.Faces[glyph.Face], glyph.Index);
            if (!found) continue;

            const ShapedText::Style& style = text.Styles[placed.Style];
            LetterQuad& letter = m_letters.emplace_back();
            letter.Box = Rect::Between(
                placed.Pen + found->Box.Min() * placed.Size, placed.Pen + found->Box.Max() * placed.Size);
            letter.Source = found->Source;
            letter.Tint = style.Tint.value_or(look.Tint).WithAlpha(look.Tint.A * style.Alpha);
            letter.FieldSpan = SpanOfField * placed.Size;
        }
    }

    void AddBelow(Colour colour, Vector2 offset, float growth, float softness)
    {
        if (colour.A == 0) return;

        // Beyond its reach the field is flat, and the letter would become its box.
        constexpr float Reach = SpanOfField / 2 * 0.95f;
        growth = std::min(growth, Reach);
        softness = std::min(softness, 2 * (Reach - growth));
        for (LetterQuad letter : m_letters)
        {
            const float size = letter.FieldSpan / SpanOfField;
            letter.Box.X += offset.X * size;
            letter.Box.Y += offset.Y * size;
            letter.Tint = colour.WithAlpha(colour.A * letter.Tint.A);
            letter.Growth = growth * size;
            letter.Softness = softness * size;
            m_below.push_back(letter);
        }
    }

    std::vector<LetterQuad> Take()
    {
        m_below.insert(m_below.end(), m_letters.begin(), m_letters.end());
        return std::move(m_below);
    }

private:
    static constexpr float SpanOfField = 2.0f * DistanceField::Range / DistanceField::PixelsPerSize;

    std::vector<LetterQuad> m_letters;
    std::vector<LetterQuad> m_below;
};

} // namespace

std::vector<LetterQuad> ListLetters(
    const ShapedText& text, const TextLayout& layout, const TextLook& look, GlyphAtlas& atlas)
{
    LetterLister lister(text, layout, look, atlas);
    lister.AddBelow(look.Underlay, look.UnderlayOffset, look.UnderlayWidth, look.UnderlaySoftness);
    if (look.OutlineWidth > 0) lister.AddBelow(look.Outline, {}, look.OutlineWidth, 0);
    return lister.Take();
}

} // namespace engine
