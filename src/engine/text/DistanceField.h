#pragma once

#include "engine/text/FontFace.h"

namespace engine
{

/// What a letter is drawn from at every size: how far each place is from the letter's edge.
struct DistanceField
{
    /// Pixels for a letter of size 1.
    static constexpr int PixelsPerSize = 48;
    /// So many pixels inside the edge the field is 255, so many outside it is 0, on the edge 128. Outlines
    /// and soft edges reach no further.
    static constexpr int Range = 8;

    /// From coverage with twice as many pixels.
    static GlyphPicture From(const GlyphPicture& coverage);
    /// Nothing for a glyph without ink.
    static GlyphPicture Of(const FontFace& face, std::uint32_t glyph)
    {
        return From(face.Draw(glyph, 2 * PixelsPerSize));
    }
};

} // namespace engine
