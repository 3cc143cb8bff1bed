#pragma once

namespace game
{

/// The two sides of the board. Places on it are numbered on one line: the points from 0 to 23, and a side's
/// bar and home beyond them. White travels down to its home at -1, Black up to its home at 24.
enum class OwnerTypes
{
    Nobody = 0,
    White = 1,
    Black = 2,
};

enum class PlayerTypes
{
    User = 0,
    Bot = 1,
};

constexpr OwnerTypes GetOppositeOwnerType(OwnerTypes owner)
{
    return owner == OwnerTypes::White ? OwnerTypes::Black : OwnerTypes::White;
}

/// The way of a side's checkers along the line.
constexpr int DirectionOf(OwnerTypes owner)
{
    return owner == OwnerTypes::White ? -1 : 1;
}
constexpr int BarOf(OwnerTypes owner)
{
    return owner == OwnerTypes::White ? 24 : -1;
}
constexpr int HomeOf(OwnerTypes owner)
{
    return owner == OwnerTypes::White ? -1 : 24;
}

} // namespace game
