#include "game/Position.h"

namespace game
{

namespace
{

using Bytes = std::int8_t __attribute__((vector_size(sizeof(Position))));
using Bits = bool __attribute__((ext_vector_type(sizeof(Position))));

/// A bit for every point that was chosen.
std::uint32_t PointsMask(const Bytes& chosen)
{
    constexpr std::uint32_t AllPoints = (1u << Position::PointsCount) - 1;
    return std::bit_cast<std::uint32_t>(__builtin_convertvector(chosen, Bits)) & AllPoints;
}

/// How many of `count` equal dice can be played, no checker from behind `last`: the order of equal dice
/// doesn't matter.
int LongestSequence(const Position& position, int dice, int count, int last)
{
    if (count == 0 || position.IsHomeFull()) return count;

    int longest = 0;
    std::uint32_t sources = position.Sources(dice) & ((2u << last) - 1);
    while (sources != 0 && longest < count)
    {
        const int source = std::bit_width(sources) - 1;
        sources -= 1u << source;
        Position next = position;
        next.Move(source, dice);
        longest = std::max(longest, 1 + LongestSequence(next, dice, count - 1, source));
    }
    return longest;
}

/// Whether `dice` can be played at once or after a move with `other`.
bool IsPlayable(const Position& position, int dice, int other)
{
    if (position.Sources(dice) != 0) return true;

    for (std::uint32_t sources = position.Sources(other); sources != 0; sources &= sources - 1)
    {
        Position next = position;
        next.Move(std::countr_zero(sources), other);
        if (next.Sources(dice) != 0) return true;
    }
    return false;
}

} // namespace

Position Position::Start()
{
    return {.Points = {-2, 0, 0, 0, 0, 5, 0, 3, 0, 0, 0, -5, 5, 0, 0, 0, -3, 0, -5, 0, 0, 0, 0, 2}};
}

Position Position::Turned() const
{
    Position turned{.OnBar = OpponentOnBar,
        .BorneOff = OpponentBorneOff,
        .OpponentOnBar = OnBar,
        .OpponentBorneOff = BorneOff};
    for (int point = 0; point < PointsCount; ++point)
        turned.Points[point] = -Points[PointsCount - 1 - point];
    return turned;
}

int Position::PipCount() const
{
    int pips = OnBar * (Bar + 1);
    for (int point = 0; point < PointsCount; ++point)
        pips += std::max<int>(Points[point], 0) * (point + 1);
    return pips;
}

bool Position::HavePassed() const
{
    const Bytes bytes = __builtin_bit_cast(Bytes, *this);
    const std::uint32_t own = PointsMask(bytes > 0), opponents = PointsMask(bytes < 0);
    const std::uint32_t opponentsRearmost = opponents & -opponents;
    return OnBar == 0 && OpponentOnBar == 0 && (opponents == 0 || own < opponentsRearmost);
}

std::uint32_t Position::DifferingPoints(const Position& other) const
{
    return PointsMask(__builtin_bit_cast(Bytes, *this) != __builtin_bit_cast(Bytes, other));
}

std::uint32_t Position::Sources(int pips) const
{
    const Bytes bytes = __builtin_bit_cast(Bytes, *this);
    const std::uint32_t open = PointsMask(bytes >= -1);
    if (OnBar > 0) return (open >> (Bar - pips) & 1) << Bar;

    const std::uint32_t own = PointsMask(bytes > 0);
    const std::uint32_t onBoard = own & open << pips;
    if (own >> HomePointsCount != 0) return onBoard;

    // A larger die than needed bears off the rearmost checker only.
    const std::uint32_t exact = 1u << (pips - 1);
    return onBoard | (own < exact ? std::bit_floor(own) : own & exact);
}

int Position::Move(int source, int pips)
{
    source == Bar ? --OnBar : --Points[source];
    const int target = source - pips;
    if (target < 0)
    {
        ++BorneOff;
        return Home;
    }
    if (Points[target] < 0)
    {
        Points[target] = 0;
        ++OpponentOnBar;
    }
    ++Points[target];
    return target;
}

int Position::PointsMultiplier() const
{
    if (!IsHomeFull() || OpponentBorneOff > 0) return 1;

    const auto isOpponents = [](int checkers) { return checkers < 0; };
    const bool isCaught =
        OpponentOnBar > 0 || std::any_of(Points.begin(), Points.begin() + HomePointsCount, isOpponents);
    return isCaught ? 3 : 2;
}

std::vector<int> PlayableDices(const Position& position, std::span<const int> dices)
{
    if (dices.size() == 2 && dices[0] != dices[1])
    {
        std::vector<int> playable;
        if (IsPlayable(position, dices[0], dices[1])) playable.push_back(dices[0]);
        if (IsPlayable(position, dices[1], dices[0])) playable.push_back(dices[1]);
        return playable;
    }
    if (dices.empty()) return {};

    const int count = LongestSequence(position, dices[0], int(dices.size()), Position::Bar);
    return std::vector<int>(count, dices[0]);
}

} // namespace game
