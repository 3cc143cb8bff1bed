/*
 * Checks the enum helpers with members that overlap in their bits, and the two parsers, of which
 * one ignores case and the other doesn't.
 */
#include "core/extensions/EnumExt.h"

#include <doctest/doctest.h>

namespace core
{

namespace
{

enum class EnumExtTestSide
{
    None = 0,
    Left = 1,
    Right = 2,
    Both = 3,
    Top = 4,
};

} // namespace

TEST_CASE("EnumExt: flags and bits")
{
    using enum EnumExtTestSide;
    CHECK(HasFlag(Left, Both));
    CHECK_FALSE(HasFlag(Left, None));
    CHECK_FALSE(HasFlag(Left, Right));
    std::vector<EnumExtTestSide> passed;
    // Members are visited by value, and one shared bit is enough: 1 & 3 is not 0, so Both follows
    // Left.
    DoForAllFlags(Left, [&](EnumExtTestSide side) { passed.push_back(side); });
    CHECK(passed == std::vector{Left, Both});

    CHECK(CountBits(0b1011, 3) == 2);
    CHECK(CountBits(0b1011, 0) == 0);
    CHECK(CountBits(std::int64_t(-1), 255) == 255);
    CHECK(CountBits(std::uint8_t(255), 32) == 8);
    // An int is 32 bits wide here, so bit 32 reads bit 0 again and the single 1 counts twice.
    CHECK(CountBits(1, 33) == 2);
}

TEST_CASE("EnumExt: members from texts")
{
    using enum EnumExtTestSide;
    // Several names are joined with OR: 1 | 4 = 5, which no member has to equal.
    const std::pair<std::string_view, std::optional<EnumExtTestSide>> cases[] = {
        {"Left", Left},
        {" left , TOP ", EnumExtTestSide(5)},
        {"2", Right},
        {"Lef", {}},
        {"Left,", {}},
        {"", {}},
    };
    for (const auto& [text, expected] : cases)
    {
        CAPTURE(text);
        CHECK(TryParseToEnum<EnumExtTestSide>(text) == expected);
    }
    CHECK(ParseToEnum<EnumExtTestSide>("Left, Top") == EnumExtTestSide(5));
    CHECK_THROWS(ParseToEnum<EnumExtTestSide>("left"));
}

} // namespace core
