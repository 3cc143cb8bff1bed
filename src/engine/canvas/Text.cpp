/*
 * Turns a string into placed letters in steps that are cached and filled on demand: fonts, shaped
 * text, layout. A setter drops the caches from the first one it affects onwards, and Changed drops
 * the layout and reports the change, so a getter called right afterwards computes from the new
 * values. Under a mirroring transform the layout is made with left and right swapped, then
 * reflected about the rectangle's centre, which cancels the mirroring.
 */
#include "engine/canvas/Text.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/GraphicMesh.h"
#include "engine/canvas/LetterPage.h"
#include "engine/canvas/TextLanguage.h"
#include "engine/draw/Shapes.h"

namespace engine
{

namespace
{

HorizontalAlignment Mirrored(HorizontalAlignment alignment)
{
    switch (alignment)
    {
    case HorizontalAlignment::Left:
        return HorizontalAlignment::Right;
    case HorizontalAlignment::Right:
        return HorizontalAlignment::Left;
    default:
        return alignment;
    }
}

Matrix MirrorAbout(float x)
{
    // Sends a point's X to 2 * x - X: about x = 10, 3 goes to 17 and 10 stays.
    return {-1, 0, 0, 1, 2 * x, 0};
}

} // namespace

// The texture takes its size from the atlas, so Atlas has to be declared before Texture in the
// class.
LetterPage::LetterPage()
    : Atlas(PreparedLetters::FromAssets()), Texture(TextureFormat::Grey, Atlas.Size(), Atlas.Size())
{
}

void LetterPage::Update()
{
    for (const GlyphAtlas::Change& change : Atlas.TakeChanges())
        Texture.Update({change.X, change.Y, change.Width, change.Height}, change.Pixels);
}

void Text::Changed()
{
    m_layout.reset();
    MarkDirty();
    MarkLayoutDirty(Owner());
}

void Text::SetText(std::string text)
{
    if (text == m_text) return;

    m_text = std::move(text);
    m_shaped.reset();
    Changed();
}

void Text::SetFont(std::string use, std::string language)
{
    // Own fonts count as a difference, so going back to the same named list still takes effect.
    if (use == m_use && language == m_language && !m_hasOwnFonts) return;

    m_use = std::move(use);
    m_language = std::move(language);
    m_hasOwnFonts = false;
    m_fonts.reset();
    m_shaped.reset();
    Changed();
}

void Text::SetFont(FontList fonts)
{
    if (m_hasOwnFonts && fonts == m_fonts) return;

    m_fonts = std::move(fonts);
    m_hasOwnFonts = true;
    m_shaped.reset();
    Changed();
}

TextStyle Text::Style() const
{
    // The values go in by position, so their order has to match the fields of TextStyle.
    return {m_size, m_isSizeAutomatic, m_maximumSize, m_minimumSize, m_characterSpacing, m_lineSpacing,
        m_wraps, m_overflow, m_horizontal, m_vertical, m_shrinksFirst, m_hasEvenRows};
}

void Text::SetStyle(const TextStyle& style)
{
    // A style affects only the layout, so the shaped text is kept. SetFontSize and SetHorizontal
    // come through here too and cost nothing when their value is the same.
    if (style == Style()) return;

    m_size = style.Size;
    m_isSizeAutomatic = style.IsSizeAutomatic;
    m_maximumSize = style.MaximumSize;
    m_minimumSize = style.MinimumSize;
    m_characterSpacing = style.CharacterSpacing;
    m_lineSpacing = style.LineSpacing;
    m_wraps = style.Wraps;
    m_overflow = style.Overflow;
    m_horizontal = style.Horizontal;
    m_vertical = style.Vertical;
    m_shrinksFirst = style.ShrinksFirst;
    m_hasEvenRows = style.HasEvenRows;
    Changed();
}

void Text::SetFontSize(float size)
{
    TextStyle style = Style();
    style.Size = size;
    SetStyle(style);
}

void Text::SetHorizontal(HorizontalAlignment alignment)
{
    TextStyle style = Style();
    style.Horizontal = alignment;
    SetStyle(style);
}

void Text::SetPlain(bool isPlain)
{
    if (isPlain == m_isPlain) return;

    m_isPlain = isPlain;
    m_shaped.reset();
    Changed();
}

void Text::OnLanguageChanged()
{
    // Faces given by the caller stay, because Fonts could not look them up again.
    if (!m_hasOwnFonts) m_fonts.reset();
    m_shaped.reset();
    Changed();
}

const FontList& Text::Fonts() const
{
    if (!m_fonts)
    {
        // A language set on this text beats the one of all texts.
        const std::string& language =
            m_language.empty() ? GetHost().State<TextLanguage>().Code() : m_language;
        m_fonts = GetHost().State<LetterPage>().Fonts.Find(m_use, language);
    }
    return *m_fonts;
}

ShapedText Text::Shape(std::string_view text) const
{
    if (m_isPlain) return ShapeText(RichText::Plain(text), Fonts(), ReadingDirection::AsEachLineBegins);
    return ShapeText(RichText(text), Fonts(),
        m_readsFromRight ? ReadingDirection::RightToLeft : ReadingDirection::LeftToRight);
}

const ShapedText& Text::Shaped() const
{
    // Only the shaped copy is prepared for the language; m_text stays as it was set. Plain text
    // and text that reads from the right skip that step.
    if (!m_shaped)
        m_shaped = Shape(m_readsFromRight || m_isPlain
                             ? m_text
                             : GetHost().State<TextLanguage>().Prepare(m_text, m_useHinduIfPossible));
    return *m_shaped;
}

const TextLayout& Text::Layout() const
{
    // Negative when the transforms together flip an odd number of axes, so two nested mirrorings
    // cancel out. It is checked on each call, because a changed scale doesn't reset the layout by
    // itself.
    const bool isMirrored = Place().ToWorld().Determinant() < 0;
    if (!m_layout || isMirrored != m_isLaidOutMirrored)
    {
        TextStyle style = Style();
        if (isMirrored) style.Horizontal = Mirrored(style.Horizontal);
        m_layout = TextLayout::Place(Shaped(), style, Place().OwnRect());
        m_isLaidOutMirrored = isMirrored;
    }
    return *m_layout;
}

Vector2 Text::PreferredSize(float width) const
{
    return engine::PreferredSize(Shaped(), Style(), width);
}

float Text::PreferredSize(Axis axis) const
{
    if (axis == Axis::Horizontal) return PreferredSize().X;
    // The hundredth is slack, so that rounding can't break a row exactly as wide as the place.
    // Without wrapping the width has no limit.
    return PreferredSize(m_wraps ? Place().Size().X + 0.01f : TextRows::AnyWidth).Y;
}

std::vector<TextRow> Text::RowsOf(std::string_view text) const
{
    return RowsOf(text, Place().Size());
}

std::vector<TextRow> Text::RowsOf(std::string_view text, Vector2 room) const
{
    return engine::RowsOf(Shape(text), Style(), room);
}

std::vector<int> Text::AdvancesOf(std::string_view text) const
{
    return engine::AdvancesOf(Shape(text), Style());
}

std::vector<LetterPlace> Text::LetterPlaces() const
{
    const Rect room = Place().OwnRect();
    TextStyle style = Style();
    const bool isMirrored = Place().ToWorld().Determinant() < 0;
    if (isMirrored) style.Horizontal = Mirrored(style.Horizontal);
    std::vector<LetterPlace> places = engine::LetterPlaces(Shaped(), style, room);
    if (isMirrored)
        for (LetterPlace& place : places)
        {
            // The old right edge becomes the new left one: about a centre of 0, a box from -50 to
            // -40 lands at 40 to 50.
            place.Box.X = 2 * room.Centre().X - place.Box.Right();
            place.Caret = 2 * room.Centre().X - place.Caret;
        }
    return places;
}

Rect Text::Ink() const
{
    // Layout also refreshes m_isLaidOutMirrored, which the next line reads.
    Rect ink = InkOf(Shaped(), Layout().Glyphs);
    if (m_isLaidOutMirrored) ink.X = 2 * Place().OwnRect().Centre().X - ink.X - ink.Width;
    return ink;
}

void Text::Draw(GraphicMesh& mesh)
{
    if (m_text.empty()) return;

    // Outline and underlay keep their own colour but fade with the graphic: an alpha of 0.5 under
    // a tint of 0.5 gives 0.25.
    const auto faded = [&](Colour colour) { return colour.WithAlpha(colour.A * mesh.Tint.A); };
    const TextLook look{mesh.Tint, faded(m_outline), m_outlineWidth, faded(m_underlay), m_underlayOffset,
        m_underlayWidth, m_underlaySoftness};
    auto& page = GetHost().State<LetterPage>();
    mesh.Letters = &page.Texture;
    // Has to come before the matrix is chosen, since it sets the mirrored flag.
    const TextLayout& layout = Layout();
    const Matrix toWorld =
        m_isLaidOutMirrored ? mesh.ToWorld * MirrorAbout(Place().OwnRect().Centre().X) : mesh.ToWorld;
    AddLetters(mesh.Vertices, toWorld, ListLetters(Shaped(), layout, look, page.Atlas));
}

template struct Registered<Text>;

} // namespace engine
