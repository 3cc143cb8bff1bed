/*
 * Turns a text into a 32-bit number. ToHashedUnits makes UTF-16 units of it, Hash adds them onto
 * three words in blocks of twelve, and Mix stirs the words after each block. The rest goes in with
 * the text's length before a last Mix, and the third word is the result.
 */
#include "net/qpx/HashValue.h"

#include "engine/text/Utf8.h"

#include <string>

namespace net
{

namespace
{

std::u16string ToHashedUnits(std::string_view name)
{
    std::u16string units;
    for (const char32_t letter : engine::FromUtf8(name))
    {
        constexpr char32_t FirstOfPairs = 0x10000;
        if (letter < FirstOfPairs)
        {
            units += char16_t(letter);
            continue;
        }
        // For example, U+1F600 less 0x10000 is 0xF600, which gives the units 0xD83D and 0xDE00.
        units += char16_t(0xD800 + ((letter - FirstOfPairs) >> 10));
        units += char16_t(0xDC00 + ((letter - FirstOfPairs) & 0x3FF));
    }
    return units;
}

} // namespace

std::uint32_t HashValue::Hash(std::string_view name)
{
    constexpr std::size_t BlockLength = 12;
    const std::u16string units = ToHashedUnits(name);
    std::uint32_t abc[] = {0x9e3779b9, 0x9e3779b9, 0};
    // A unit above 0xFF reaches beyond its own byte, so units are added with carry and not just
    // put side by side.
    const auto add = [&](std::size_t unit, std::size_t place)
    { abc[place / 4] += std::uint32_t(units[unit]) << (place % 4 * 8); };

    std::size_t begin = 0;
    for (; units.size() - begin >= BlockLength; begin += BlockLength)
    {
        for (std::size_t i = 0; i < BlockLength; ++i)
            add(begin + i, i);
        Mix(abc[0], abc[1], abc[2]);
    }
    abc[2] += std::uint32_t(units.size());
    // At most 11 units are left, so units 8 to 10 go to places 9 to 11 and stay within the three
    // words.
    for (std::size_t i = 0; begin + i < units.size(); ++i)
        add(begin + i, i < 8 ? i : i + 1); // the last word's first byte holds the length
    Mix(abc[0], abc[1], abc[2]);
    return abc[2];
}

void HashValue::Mix(std::uint32_t& a, std::uint32_t& b, std::uint32_t& c)
{
    a = (a - b - c) ^ (c >> 13);
    b = (b - c - a) ^ (a << 8);
    c = (c - a - b) ^ (b >> 13);
    a = (a - b - c) ^ (c >> 12);
    b = (b - c - a) ^ (a << 16);
    c = (c - a - b) ^ (b >> 5);
    a = (a - b - c) ^ (c >> 3);
    b = (b - c - a) ^ (a << 10);
    c = (c - a - b) ^ (b >> 15);
}

} // namespace net
