#pragma once

#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

#include <vector>

namespace engine
{

/// The colours of a text. Lengths are shares of the letters' size; what reaches further than a sixth is cut
/// off.
struct TextLook
{
    Colour Tint;
    Colour Outline{0, 0, 0, 0};
    float OutlineWidth = 0;

    /// A shadow or a glow.
    Colour Underlay{0, 0, 0, 0};
    Vector2 UnderlayOffset;
    float UnderlayWidth = 0;
    float UnderlaySoftness = 0;

    bool operator==(const TextLook&) const = default;
};

/// One letter to be drawn from its distance field. Lengths are those of the layout.
struct LetterQuad
{
    Rect Box;
    /// On the page of the atlas.
    Rect Source;
    Colour Tint;
    /// How far it reaches beyond its edge.
    float Growth = 0;
    /// Over what width the edge fades; a pixel of the screen at least.
    float Softness = 0;
    /// What the field's values from 0 to 1 span.
    float FieldSpan = 0;
};

/// From back to front: all underlays, all outlines, all letters, since joined ones touch. They hold as long
/// as the generation of the atlas.
std::vector<LetterQuad> ListLetters(
    const ShapedText& text, const TextLayout& layout, const TextLook& look, GlyphAtlas& atlas);

} // namespace engine
