#include "Checks.h"

#include "core/CsvParser.h"
#include "persistence/ParseValue.h"

#include <fmt/format.h>

#include <chrono>
#include <stdexcept>

namespace packages
{

void CheckMonth(Package& package)
{
    using namespace std::chrono;
    const auto number = persistence::ParseValue<unsigned>(package.Name.substr(0, package.Name.find('_')));
    const auto lastDay = 2024y / month(number.value_or(0)) / last;
    if (!lastDay.ok()) throw std::runtime_error("There is no such month");

    const auto grid = core::CsvParser::Parse(package.File("Levels.csv"));
    const auto days = unsigned(lastDay.day());
    if (grid.size() != 2 || grid[0].size() != days + 1)
        throw std::runtime_error(fmt::format("Levels.csv has to list {} days", days));
    for (unsigned day = 1; day <= days; ++day)
        if (persistence::ParseValue<unsigned>(grid[0][day].value_or("")) != day ||
            persistence::ParseValue<int>(grid[1][day].value_or("")).value_or(0) <= 0)
            throw std::runtime_error(fmt::format("Levels.csv has no level for day {}", day));
}

} // namespace packages
