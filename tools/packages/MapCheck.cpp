#include "MapCheck.h"

#include "modules/liveops/event/LiveOpsLevels.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>

#include <stdexcept>

namespace packages
{

void CheckMap(Package& package)
{
    if (!package.Files.contains("LiveOpsSequence.json")) return;

    using namespace modules::liveops;
    LiveOpsSequence sequence;
    if (const auto read = persistence::FromJson(package.File("LiveOpsSequence.json"), sequence); !read)
        throw std::runtime_error(read.Error());
    for (std::size_t end = 1; end <= sequence.Levels.size(); ++end)
    {
        const int stage = sequence.Levels[end - 1].S;
        const bool isLast = end == sequence.Levels.size() || sequence.Levels[end].S != stage;
        const auto isMedal = [end](const LiveOpsSequenceReward& reward)
        { return reward.type == LiveOpsSequenceReward::Award && reward.level == int(end); };
        if (isLast && std::ranges::none_of(sequence.Rewards, isMedal))
            throw std::runtime_error(fmt::format("There is no medal at the end of stage {}", stage + 1));
    }
}

} // namespace packages
