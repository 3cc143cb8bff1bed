#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"
#include "engine/text/LetterQuads.h"
#include "engine/text/TextLayout.h"

#include <optional>

namespace engine
{

/// A text in its object's rectangle. Sizes, rows and widths can be asked for at once after a change.
///
/// It is never mirrored: in a mirrored window it reads as ever, on the other side.
class Text final : public Graphic, public ILayoutElement, public ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        Graphic::Describe(type);
        type("Text", &Text::m_text);
        type("Font", &Text::m_use);
        type("Size", &Text::m_size);
        type("IsSizeAutomatic", &Text::m_isSizeAutomatic);
        type("MaximumSize", &Text::m_maximumSize);
        type("MinimumSize", &Text::m_minimumSize);
        type("ShrinksFirst", &Text::m_shrinksFirst);
        type("HasEvenRows", &Text::m_hasEvenRows);
        type("CharacterSpacing", &Text::m_characterSpacing);
        type("LineSpacing", &Text::m_lineSpacing);
        type("Wraps", &Text::m_wraps);
        type("Overflow", &Text::m_overflow);
        type("Horizontal", &Text::m_horizontal);
        type("Vertical", &Text::m_vertical);
        type("Outline", &Text::m_outline);
        type("OutlineWidth", &Text::m_outlineWidth);
        type("Underlay", &Text::m_underlay);
        type("UnderlayOffset", &Text::m_underlayOffset);
        type("UnderlayWidth", &Text::m_underlayWidth);
        type("UnderlaySoftness", &Text::m_underlaySoftness);
        type("ReadsFromRight", &Text::m_readsFromRight);
        type("UseHinduIfPossible", &Text::m_useHinduIfPossible);
        type("IsPlain", &Text::m_isPlain);
    }

    /// In the order of reading.
    const std::string& GetText() const { return m_text; }
    void SetText(std::string text);

    /// One of the lists in the fonts' settings, with the faces of a language first.
    void SetFont(std::string use, std::string language = {});
    /// Faces of one's own, for instance from a bundle.
    void SetFont(FontList fonts);

    TextStyle Style() const;
    void SetStyle(const TextStyle& style);
    float FontSize() const { return m_size; }
    void SetFontSize(float size);
    /// The size that it is shown with.
    float ChosenSize() const { return Layout().LetterSize; }
    HorizontalAlignment Horizontal() const { return m_horizontal; }
    void SetHorizontal(HorizontalAlignment alignment);
    /// Players type it, as a name or a message: it has no tags, and reads as it stands in every language.
    void SetPlain(bool isPlain);

    /// Without a width, as long as the longest line.
    Vector2 PreferredSize(float width = std::numeric_limits<float>::infinity()) const;
    /// As this component would break any text.
    std::vector<TextRow> RowsOf(std::string_view text) const;
    std::vector<TextRow> RowsOf(std::string_view text, Vector2 room) const;
    std::vector<int> AdvancesOf(std::string_view text) const;
    /// Of a plain text, in this object's own coordinates: each letter, and the text's end.
    std::vector<LetterPlace> LetterPlaces() const;
    /// What the letters cover.
    Rect Ink() const;

    void Draw(GraphicMesh& mesh) override;
    void OnSizeChanged() override { m_layout.reset(); }
    void OnLanguageChanged();

    float MinSize(Axis) const override { return 0; }
    float PreferredSize(Axis axis) const override;
    float FlexibleSize(Axis) const override { return -1; }

private:
    ShapedText Shape(std::string_view text) const;
    const ShapedText& Shaped() const;
    const TextLayout& Layout() const;
    const FontList& Fonts() const;
    void Changed();

    std::string m_text;
    std::string m_use = "Bold";
    std::string m_language;
    float m_size = 15;
    bool m_isSizeAutomatic = false;
    float m_maximumSize = 15;
    float m_minimumSize = 8;
    bool m_shrinksFirst = true;
    bool m_hasEvenRows = false;
    float m_characterSpacing = 0;
    float m_lineSpacing = 0;
    bool m_wraps = true;
    TextOverflow m_overflow = TextOverflow::Show;
    HorizontalAlignment m_horizontal = HorizontalAlignment::Centre;
    VerticalAlignment m_vertical = VerticalAlignment::Middle;
    bool m_readsFromRight = false;
    /// Else it keeps Western digits in Arabic too: a version, a code to be typed elsewhere.
    bool m_useHinduIfPossible = true;
    bool m_isPlain = false;
    Colour m_outline{0, 0, 0, 0};
    float m_outlineWidth = 0;
    Colour m_underlay{0, 0, 0, 0};
    Vector2 m_underlayOffset;
    float m_underlayWidth = 0;
    float m_underlaySoftness = 0;

    mutable std::optional<FontList> m_fonts;
    bool m_hasOwnFonts = false;
    mutable std::optional<ShapedText> m_shaped;
    mutable std::optional<TextLayout> m_layout;
    mutable bool m_isLaidOutMirrored = false;
};

} // namespace engine
