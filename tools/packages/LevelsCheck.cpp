#include "LevelsCheck.h"

#include "persistence/records/Json.h"

#include <fmt/format.h>

#include <set>
#include <stdexcept>

namespace packages
{

using namespace modules::liveops;

LiveOpsSequence CheckLevels(const std::string& file)
{
    LiveOpsSequence sequence;
    if (const auto read = persistence::FromJson(file, sequence); !read)
        throw std::runtime_error(read.Error());

    std::set<std::string> boards;
    std::set<int> medals;
    for (const LiveOpsSequenceReward& reward : sequence.Rewards)
        if (reward.type == LiveOpsSequenceReward::Award) medals.insert(reward.level);
    for (std::size_t end = 1; end <= sequence.Levels.size(); ++end)
    {
        const LiveOpsSequenceLevel& level = sequence.Levels[end - 1];
        if (!boards.insert(level.Id).second)
            throw std::runtime_error(fmt::format("Board {} comes twice", level.Id));
        const bool isLast = end == sequence.Levels.size() || sequence.Levels[end].S != level.S;
        if (isLast && medals.erase(int(end)) == 0)
            throw std::runtime_error(fmt::format("There is no medal at the end of stage {}", level.S + 1));
    }
    if (!medals.empty())
        throw std::runtime_error(
            fmt::format("The medal for level {} isn't at the end of a stage", *medals.begin()));
    return sequence;
}

} // namespace packages
