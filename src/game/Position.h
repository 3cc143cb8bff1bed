#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

namespace game
{

/// A whole board in 32 bytes, seen by the side to move: its checkers travel from point 23 down to point 0.
/// Places are numbered like White's holders; the same place of Black's has the id 23 minus that.
struct alignas(32) Position
{
    static constexpr int PointsCount = 24;
    static constexpr int HomePointsCount = 6;
    static constexpr int CheckersCount = 15;
    static constexpr int Bar = 24;
    static constexpr int Home = -1;

    std::array<std::int8_t, PointsCount> Points{}; // own checkers count up from 0, the opponent's down
    std::int8_t OnBar = 0;
    std::int8_t BorneOff = 0;
    std::int8_t OpponentOnBar = 0;
    std::int8_t OpponentBorneOff = 0;
    std::int32_t Unused = 0; // so that every byte is a value

    static Position Start();

    bool operator==(const Position&) const = default;

    /// The same board seen by the opponent.
    Position Turned() const;

    /// The points on which two boards differ, one bit each.
    std::uint32_t DifferingPoints(const Position& other) const;

    bool IsHomeFull() const { return BorneOff == CheckersCount; }
    /// Neither side can hit the other any more: only the race home is left.
    bool HavePassed() const;
    int PipCount() const;

    /// The places from which a checker may go on by `pips`, one bit each. None but the bar while a checker
    /// waits there.
    std::uint32_t Sources(int pips) const;
    /// Plays one checker from one of the sources, hits what stands alone where it lands, and returns that
    /// place.
    int Move(int source, int pips);

    /// What a game is worth that ends with this board, won by the side that sees it: 2 for a gammon, 3 for a
    /// backgammon. 1 also while its home isn't full.
    int PointsMultiplier() const;
};
static_assert(sizeof(Position) == 32);

/// Those of a throw's dice that some legal sequence plays, in their order. Of a doublet as many as the
/// longest sequence plays, and all of them when one bears off the last checker.
std::vector<int> PlayableDices(const Position& position, std::span<const int> dices);

} // namespace game
