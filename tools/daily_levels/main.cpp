#include "game/BoardDataGenerator.h"
#include "game/BoardDataUtils.h"
#include "tools/WriteFile.h"

#include <fmt/format.h>

namespace
{

constexpr int LastIdOfEvents = 1200;
constexpr std::array<int, 12> DaysOfMonths{31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};

/// A player can hold something, and no tower of checkers stands about.
bool IsBuiltWell(const profile::Array<std::int32_t>& checkers)
{
    constexpr int HighestTower = 5, FewestMadePoints = 3;
    std::map<std::int32_t, int> points;
    for (const std::int32_t point : checkers)
        ++points[point];
    return std::ranges::all_of(points, [](const auto& point) { return point.second <= HighestTower; }) &&
           std::ranges::count_if(points, [](const auto& point) { return point.second > 1; }) >=
               FewestMadePoints;
}

/// Neither long nor short, and even.
bool IsGoodLevel(int id)
{
    const profile::BoardData board = game::CreateBoardData(id);
    const int white = game::BoardDataUtils::GetPipsLeft(board, game::OwnerTypes::White);
    const int black = game::BoardDataUtils::GetPipsLeft(board, game::OwnerTypes::Black);
    return std::min(white, black) >= 130 && std::max(white, black) <= 200 && std::abs(white - black) <= 5 &&
           IsBuiltWell(board.WhiteCheckers) && IsBuiltWell(board.BlackCheckers);
}

void WriteLevels(const std::filesystem::path& packages)
{
    int id = LastIdOfEvents;
    for (std::size_t month = 0; month < DaysOfMonths.size(); ++month)
    {
        std::string levels = "day,level";
        for (int day = 1; day <= DaysOfMonths[month]; ++day)
        {
            while (!IsGoodLevel(++id))
            {
            }
            levels += fmt::format("\n{},{}", day, id);
        }
        const auto folder = packages / fmt::format("{}_2022", month + 1);
        std::filesystem::create_directories(folder);
        tools::WriteFile(folder / "Levels.csv", levels);
        tools::WriteFile(folder / "qpx_content.json", std::string("{}\n"));
    }
}

} // namespace

int main(int count, char** arguments)
{
    if (count != 2)
    {
        fmt::print(stderr, "daily_levels FOLDER: writes a package for each month of the year there\n");
        return 2;
    }
    WriteLevels(arguments[1]);
    return 0;
}
