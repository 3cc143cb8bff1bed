#include "Checks.h"

#include "BoardPictures.h"
#include "LevelsCheck.h"
#include "PackTexts.h"
#include "engine/Assets.h"
#include "modules/liveops/screens/postcards/PostcardLevelViewSettings.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>

#include <map>
#include <stdexcept>

namespace packages
{

namespace
{

using namespace modules::liveops;

constexpr const char* LevelsFile = "LiveOpsSequence.json";
constexpr const char* LookFile = "PostcardLevelViewSettings.json";

template <class Record>
Record ReadRecord(const std::string& text)
{
    Record record;
    if (const auto read = persistence::FromJson(text, record); !read) throw std::runtime_error(read.Error());
    return record;
}

void CheckStages(const LiveOpsSequence& levels)
{
    std::map<int, int> stages;
    for (const LiveOpsSequenceLevel& level : levels.Levels)
        ++stages[level.S];
    for (const auto& [stage, count] : stages)
        if (count != 4 && count != 9 && count != 16)
            throw std::runtime_error(
                fmt::format("{} stamps don't fill the square of card {}", count, stage + 1));
    constexpr int MostMedals = 3;
    if (std::ranges::count(levels.Rewards, LiveOpsSequenceReward::Award, &LiveOpsSequenceReward::type) >
        MostMedals)
        throw std::runtime_error("There is room for three medals when the event is won");
}

void CheckColours(const LiveOpsSequence& levels, const PostcardLevelViewSettings& look)
{
    const auto check = [&](int difficulty)
    {
        if (!look.Find(difficulty))
            throw std::runtime_error(fmt::format("Stamps of difficulty {} have no colours", difficulty));
    };
    check(look.SelectedItemDifficult);
    for (const LiveOpsSequenceLevel& level : levels.Levels)
        check(level.D);
}

void DrawBoards(Package& package, const LiveOpsSequence& levels)
{
    constexpr int Width = 240;

    const BoardPictures boards(Width, package.Cache);
    for (const LiveOpsSequenceLevel& level : levels.Levels)
    {
        const std::filesystem::path file = package.Cache / (level.Id + ".png");
        engine::SavePng(boards.Draw(std::stoi(level.Id)), file);
        package.Files["preview/" + level.Id + ".png"] = engine::ReadFile(file);
    }
}

/// The packages lie side by side.
std::string ReadBeside(std::string_view package, const char* file)
{
    return engine::ReadAsset(fmt::format("packages/postcards_{}/{}", package, file));
}

} // namespace

void CheckPostcards(Package& package)
{
    PackTexts(package, "Languages");
    if (package.Files.contains(LookFile))
        CheckColours(ReadRecord<LiveOpsSequence>(ReadBeside("levels", LevelsFile)),
            ReadRecord<PostcardLevelViewSettings>(package.File(LookFile)));
    if (!package.Files.contains(LevelsFile)) return;

    const LiveOpsSequence levels = CheckLevels(package.File(LevelsFile));
    CheckStages(levels);
    CheckColours(levels, ReadRecord<PostcardLevelViewSettings>(ReadBeside("resources", LookFile)));
    DrawBoards(package, levels);
}

} // namespace packages
