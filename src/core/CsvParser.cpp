#include "core/CsvParser.h"

namespace core
{

namespace
{

/// More than any list needs. A few long lines among many short ones ask for far more room than their text.
constexpr std::size_t MostCells = 1'000'000;

/// Takes the next field off the row, with the comma behind it.
std::string TakeField(std::string_view& row)
{
    std::size_t begin = 0, end = std::min(row.find(','), row.size()), next = end;
    if (row.starts_with('"'))
    {
        std::size_t quote = row.find('"', 1);
        while (quote != row.npos && row.substr(quote + 1).starts_with('"'))
            quote = row.find('"', quote + 2);
        if (quote != row.npos && quote > 1)
        {
            begin = 1;
            end = quote;
            next = std::min(row.find(',', quote), row.size());
        }
    }
    std::string field(row.substr(begin, end - begin));
    std::erase_if(field, [](char letter) { return letter == '\r' || letter == '\n'; });
    row.remove_prefix(std::min(next + 1, row.size()));
    return field;
}

} // namespace

std::vector<std::string> CsvParser::ParseRow(std::string_view row)
{
    std::vector<std::string> fields;
    while (!row.empty())
        fields.push_back(TakeField(row));
    return fields;
}

std::vector<std::vector<std::optional<std::string>>> CsvParser::Parse(std::string_view csv)
{
    const auto endsCell = [](char letter) { return letter == ',' || letter == '\n'; };
    if (std::size_t(std::ranges::count_if(csv, endsCell)) > MostCells) return {};

    std::vector<std::vector<std::string>> rows;
    std::size_t columnsCount = 0;
    for (std::size_t begin = 0; begin <= csv.size();)
    {
        const std::size_t end = std::min(csv.find('\n', begin), csv.size());
        rows.push_back(ParseRow(csv.substr(begin, end - begin)));
        columnsCount = std::max(columnsCount, rows.back().size());
        begin = end + 1;
    }

    if (columnsCount * rows.size() > MostCells) return {};

    std::vector<std::vector<std::optional<std::string>>> columns(
        columnsCount, std::vector<std::optional<std::string>>(rows.size()));
    for (std::size_t row = 0; row < rows.size(); ++row)
        for (std::size_t column = 0; column < rows[row].size(); ++column)
            columns[column][row] = std::move(rows[row][column]);
    return columns;
}

} // namespace core
