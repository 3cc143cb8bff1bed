#include "core/CsvParser.h"

#include <doctest/doctest.h>

namespace core
{

TEST_CASE("CsvParser: fields, quotes and gaps")
{
    using Row = std::vector<std::string>;
    CHECK(CsvParser::ParseRow("1,,3\r") == Row{"1", "", "3"});
    CHECK(CsvParser::ParseRow(R"(x,"y,z")") == Row{"x", "y,z"});
    CHECK(CsvParser::ParseRow(R"("say ""yes""",2)") == Row{R"(say ""yes"")", "2"});
    CHECK(CsvParser::ParseRow("a,b,") == Row{"a", "b"});

    const auto grid = CsvParser::Parse("a,b\n1,,3\n");
    REQUIRE(grid.size() == 3);
    REQUIRE(grid[0].size() == 3);
    CHECK(grid[1][0] == "b");
    CHECK(grid[1][1] == "");
    CHECK_FALSE(grid[2][0]);
    CHECK(grid[2][1] == "3");
    CHECK_FALSE(grid[0][2]);
}

TEST_CASE("CsvParser: a small text asks for no endless grid")
{
    CHECK(CsvParser::Parse(std::string(3000, ',') + std::string(3000, '\n')).empty());
    CHECK(CsvParser::Parse(std::string(2'000'000, ',')).empty());
}

} // namespace core
