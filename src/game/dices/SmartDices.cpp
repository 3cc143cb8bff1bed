#include "game/dices/SmartDices.h"

namespace game
{

bool IsWhole(const SmartDiceSet& set)
{
    const auto isDice = [](int value) { return value >= 1 && value <= 6; };
    return set.size() == 2 * SmartDiceThrowsCount && std::ranges::all_of(set, isDice);
}

int SmartDicePips(const SmartDiceSet& set)
{
    int pips = 0;
    for (std::size_t i = 0; i + 1 < set.size(); i += 2)
        pips += (set[i] + set[i + 1]) * (set[i] == set[i + 1] ? 2 : 1);
    return pips;
}

SmartDicePair DrawSmartDicePips(const SmartDiceRange& range, engine::Random& random)
{
    const int player = random.Range(range.PlayerMin, range.PlayerMax + 1);
    const int bot = player - random.Range(range.BotMinDifference, range.BotMaxDifference + 1);
    return {player, range.IsBotLimitedByPlayer ? std::clamp(bot, range.PlayerMin, range.PlayerMax)
                                               : std::clamp(bot, SmartDiceMinPips, SmartDiceMaxPips)};
}

SmartDiceSet DrawSmartDiceSet(
    const std::vector<SmartDiceSet>& sets, SmartDiceBegin begin, engine::Random& random)
{
    const auto isRight = [begin](const SmartDiceSet& set)
    { return IsWhole(set) && (begin == SmartDiceBegin::Anyhow || set[0] != set[1]); };
    if (std::none_of(sets.begin(), sets.end(), isRight)) return {};

    for (;;)
        if (const SmartDiceSet& set = sets[random.Index(sets.size())]; isRight(set)) return set;
}

} // namespace game
