#include "modules/tournaments/TournamentTypes.h"

#include "engine/EnumNames.h"

#include <algorithm>
#include <array>

namespace modules::tournaments
{

namespace
{

constexpr std::array<std::string_view, 5> TrophyWords = {"", "gold", "silver", "bronze", "copper"};

} // namespace

TrophyType ParseTrophyType(std::string_view word)
{
    const auto found = std::ranges::find(TrophyWords, word);
    return found == TrophyWords.end() ? TrophyType::None : TrophyType(found - TrophyWords.begin());
}

LeaderboardType ParseLeaderboardType(std::string_view word)
{
    for (const LeaderboardType type : {LeaderboardType::total_score, LeaderboardType::max_score})
        if (word == engine::NameOf(type)) return type;
    return LeaderboardType::None;
}

std::string_view NameOf(TrophyType type)
{
    return TrophyWords.at(std::size_t(type));
}

} // namespace modules::tournaments
