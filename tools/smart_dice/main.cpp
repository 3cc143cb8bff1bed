#include "game/dices/SmartDiceLocalSets.h"
#include "persistence/records/Container.h"
#include "tools/WriteFile.h"
#include "tools/smart_dice/Sets.h"

namespace
{

void WriteSets(const std::filesystem::path& folder)
{
    std::filesystem::create_directories(folder);
    for (auto& [pips, sets] : smart_dice::ThrowSets())
    {
        game::SmartDiceLocalSets record;
        record.Sets.Add(pips, std::move(sets));
        platform::Bytes bytes;
        if (const auto written = persistence::SerializeContainer(record, bytes); !written)
            throw std::runtime_error(written.Error());
        tools::WriteFile(folder / fmt::format("smart_dice_set_{}", pips), bytes);
    }
}

} // namespace

int main(int count, char** arguments)
{
    if (count != 2)
    {
        fmt::print(stderr, "smart_dice FOLDER: writes the sets of prepared throws there\n");
        return 2;
    }
    try
    {
        WriteSets(arguments[1]);
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
