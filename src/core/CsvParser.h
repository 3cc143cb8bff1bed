#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Text separated by commas, line by line.
namespace core::CsvParser
{

/// A field in double quotes may hold commas. Two quotes in it stay two.
std::vector<std::string> ParseRow(std::string_view row);

/// By column, then by row; all rows are as long as the longest, with nothing where a line has no field. Empty
/// when there would be more than a million cells.
std::vector<std::vector<std::optional<std::string>>> Parse(std::string_view csv);

} // namespace core::CsvParser
