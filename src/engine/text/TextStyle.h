#pragma once

#include "engine/Math.h"

namespace engine
{

enum class HorizontalAlignment
{
    Left,
    Centre,
    Right,
    Leading,        ///< on the side from which each line is read
    Justified,      ///< spaces fill all rows but a paragraph's last
    Flush,          ///< spaces fill all rows
    GeometryCentre, ///< the ink in the middle
};

enum class VerticalAlignment
{
    Top,
    Middle,
    Bottom,
    Baseline, ///< the first row's baseline in the middle
    Midline,  ///< the ink in the middle
    Capline,  ///< the first row's capitals in the middle
};

enum class TextOverflow
{
    Show,
    Cut, ///< rows and letters that don't fit are left out
};

/// How a text fills its room. Sizes are canvas units, spacings shares of the letters' size.
struct TextStyle
{
    float Size = 16;
    /// Takes the largest size that fits in place of `Size`: first on one row, down to 80 % of the maximum,
    /// then on several. Without `ShrinksFirst`, on several at once.
    bool IsSizeAutomatic = false;
    float MaximumSize = 16;
    float MinimumSize = 8;

    float CharacterSpacing = 0;
    /// More than the font's own pitch.
    float LineSpacing = 0;

    bool Wraps = true;
    TextOverflow Overflow = TextOverflow::Show;
    HorizontalAlignment Horizontal = HorizontalAlignment::Left;
    VerticalAlignment Vertical = VerticalAlignment::Top;
    bool ShrinksFirst = true;
    /// No word stands alone in the last row. Centred texts have such rows anyway.
    bool HasEvenRows = false;

    bool operator==(const TextStyle&) const = default;
};

} // namespace engine
