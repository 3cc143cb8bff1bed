#pragma once

namespace engine
{

enum class FillOrigin
{
    Bottom,
    Right,
    Top,
    Left,
};

/// Which part of a picture is seen.
struct Fill
{
    enum class Kind
    {
        Straight, ///< away from the origin
        Radial,   ///< round the middle, from the origin on
    };

    Kind Way = Kind::Radial;
    FillOrigin Origin = FillOrigin::Top;
    bool IsClockwise = true;
    /// 0 to 1
    float Amount = 1;
};

} // namespace engine
