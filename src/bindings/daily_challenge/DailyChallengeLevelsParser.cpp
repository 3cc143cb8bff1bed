#include "bindings/daily_challenge/DailyChallengeLevelsParser.h"

#include "core/CsvParser.h"
#include "net/qpx/SingleResourceQpxPackageParser.h"
#include "persistence/ParseValue.h"
#include "profile/GameException.h"

namespace bindings
{

namespace
{

using profile::GameExceptionReasonType;

std::optional<DailyChallengeLevelData> ToLevel(
    const std::optional<std::string>& day, const std::optional<std::string>& level)
{
    constexpr int MaxDay = 31;
    const auto dayNumber = persistence::ParseValue<std::int32_t>(day.value_or(""));
    const auto levelId = persistence::ParseValue<std::int32_t>(level.value_or(""));
    if (!dayNumber || !levelId || *dayNumber < 1 || *dayNumber > MaxDay) return {};
    return DailyChallengeLevelData{*dayNumber, *levelId};
}

} // namespace

std::optional<std::vector<DailyChallengeLevelData>> DailyChallengeLevelsParser::Parse(
    const std::filesystem::path& name, platform::BytesView package)
{
    constexpr std::size_t GridTargetWidth = 2, GridMinHeight = 29;
    const auto report = [&](GameExceptionReasonType reason, std::string message, std::string row = {})
    {
        profile::SendGameException({profile::GameExceptionModuleType::game, name.string(), reason,
            std::move(row), std::move(message)});
        return std::nullopt;
    };

    net::SingleResourceQpxPackageParser parser;
    if (!parser.Initialize(package, "Levels"))
        return report(GameExceptionReasonType::no_file, "failed initialize qpx parser");
    const auto text = parser.TryGetResourceString();
    if (!text) return report(GameExceptionReasonType::no_data, "failed extract bytes from qpx");

    const auto grid = core::CsvParser::Parse(*text);
    if (grid.size() != GridTargetWidth) return report(GameExceptionReasonType::invalid_value, "width");
    if (grid[0].size() < GridMinHeight) return report(GameExceptionReasonType::invalid_value, "height");

    std::vector<DailyChallengeLevelData> levels;
    for (std::size_t row = 1; row < grid[0].size(); ++row) // below the header
    {
        if (const auto level = ToLevel(grid[0][row], grid[1][row]))
            levels.push_back(*level);
        else
            report(GameExceptionReasonType::parse_error, "invalid row", std::to_string(row));
    }
    return levels;
}

} // namespace bindings
