#include "game/BoardDataGenerator.h"

#include <doctest/doctest.h>

namespace game
{

TEST_CASE("BoardDataGenerator: a level's position never changes")
{
    using Checkers = profile::Array<std::int32_t>;
    const profile::BoardData zero = CreateBoardData(0);
    CHECK(zero.WhiteCheckers == Checkers{15, 4, 4, 4, 10, 10, 10, 7, 13, 5, 5, 5, 18, 2, 2});
    CHECK(zero.BlackCheckers == Checkers{23, 9, 9, 19, 11, 11, 11, 3, 12, 0, 0, 0, 0, 20, 20});

    const profile::BoardData christmas = CreateBoardData(20221224);
    CHECK(christmas.WhiteCheckers == Checkers{0, 0, 0, 0, 7, 7, 7, 22, 22, 17, 10, 4, 2, 6, 6});
    CHECK(christmas.BlackCheckers == Checkers{18, 18, 18, 8, 8, 8, 11, 21, 21, 23, 23, 1, 1, 12, 20});

    // Only the distance from 0 counts, and the lowest number has none of its own.
    using Limits = std::numeric_limits<std::int32_t>;
    CHECK(CreateBoardData(Limits::min()) == CreateBoardData(Limits::max()));
}

TEST_CASE("BoardDataGenerator: every seed gives fifteen checkers a side, none on a point of the other's")
{
    for (int i = 0; i < 1000; ++i)
    {
        const auto seed = std::int32_t(std::uint32_t(i) * 4294967);
        const profile::BoardData board = CreateBoardData(seed);
        const std::set<std::int32_t> white(board.WhiteCheckers.begin(), board.WhiteCheckers.end());
        REQUIRE(board.WhiteCheckers.size() == 15);
        REQUIRE(board.BlackCheckers.size() == 15);
        REQUIRE(std::ranges::none_of(board.BlackCheckers, [&](int point) { return white.contains(point); }));
        REQUIRE(std::ranges::all_of(board.WhiteCheckers, [](int point) { return point >= 0 && point < 24; }));
    }
}

} // namespace game
