#include "tools/smart_dice/Sets.h"

namespace smart_dice
{

std::map<std::uint8_t, std::vector<game::SmartDiceSet>> ThrowSets()
{
    constexpr std::size_t SetsCount = 300;
    engine::Random random(1);
    std::map<std::uint8_t, std::vector<game::SmartDiceSet>> setsByPips;
    for (int pips = game::SmartDiceMinPips; pips <= game::SmartDiceMaxPips; ++pips)
        setsByPips[std::uint8_t(pips)];

    for (std::size_t full = 0; full < setsByPips.size();)
    {
        game::SmartDiceSet set(2 * game::SmartDiceThrowsCount);
        for (std::uint8_t& dice : set)
            dice = std::uint8_t(random.Range(1, 7));

        const auto found = setsByPips.find(std::uint8_t(game::SmartDicePips(set)));
        if (found == setsByPips.end() || found->second.size() == SetsCount) continue;

        auto& sets = found->second;
        if (std::find(sets.begin(), sets.end(), set) == sets.end()) sets.push_back(std::move(set));
        if (sets.size() == SetsCount) ++full;
    }
    return setsByPips;
}

} // namespace smart_dice
