#include "game/dices/DoubletsCycle.h"

#include <doctest/doctest.h>

namespace game
{

TEST_CASE("DoubletsCycle: one doublet in every six throws")
{
    engine::Random random(2);
    std::array<int, DoubletsCycle::ThrowsCount> places{};
    for (int game = 0; game < 600; ++game)
    {
        const bool isOpener = game % 2 == 0;
        auto cycle = DoubletsCycle::Begin(
            isOpener ? DoubletsCycle::Opening::ByThisSide : DoubletsCycle::Opening::ByOther, random);
        for (int i = 0; i < 3; ++i)
        {
            int doublets = 0;
            for (int place = i == 0 && isOpener ? 1 : 0; place < DoubletsCycle::ThrowsCount; ++place)
                if (cycle.Throw(random).IsDoublet())
                {
                    ++doublets;
                    ++places[place];
                }
            REQUIRE(doublets == 1);
        }
    }
    // 1,800 cycles, 300 of them without their first throw: 250 doublets there, 310 at each other place.
    for (const int doublets : places)
        CHECK(std::abs(doublets - 300) < 100);
}

TEST_CASE("DoubletsCycle: all other pairs are equally likely")
{
    engine::Random random(3);
    std::map<std::pair<int, int>, int> counts;
    DoubletsCycle cycle{.GrantedIndex = -1};
    for (int i = 0; i < 30000; ++i)
    {
        cycle.MoveIndex = 0;
        const RandomDices thrown = cycle.Throw(random);
        ++counts[{thrown.First, thrown.Second}];
    }
    CHECK(counts.size() == 30);
    for (const auto& [pair, count] : counts)
        CHECK(std::abs(count - 1000) < 150);
}

} // namespace game
