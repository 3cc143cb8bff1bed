#pragma once

#include "engine/EnumNames.h"
#include "engine/Strings.h"
#include "persistence/ParseValue.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <vector>

namespace core
{

/// Whether they share a bit.
template <class E>
    requires std::is_enum_v<E>
constexpr bool HasFlag(E e, E flag)
{
    return (std::int64_t(e) & std::int64_t(flag)) != 0;
}

/// The bits that are set among the lowest ones, which begin again behind the value's own.
template <std::integral T>
constexpr std::uint8_t CountBits(T value, std::uint8_t significantBits)
{
    constexpr int width = sizeof(T) == 8 ? 64 : 32;
    std::uint8_t count = 0;
    for (int bit = 0; bit < significantBits; ++bit)
        count += std::int64_t(value) >> bit % width & 1;
    return count;
}

/// By their values, negative ones last.
template <class E>
    requires std::is_enum_v<E>
std::vector<E> GetEnumValues()
{
    std::vector<E> values(engine::MembersAbove63<E>.begin(), engine::MembersAbove63<E>.end());
    for (int value = 0; value < 64; ++value)
        if (!engine::NameOf(E(value)).empty()) values.push_back(E(value));
    std::ranges::sort(values, {}, [](E value) { return std::uint64_t(std::int64_t(value)); });
    return values;
}

template <class E, std::invocable<E> Action>
void DoForAllFlags(E e, Action action)
{
    for (const E member : GetEnumValues<E>())
        if (HasFlag(e, member)) action(member);
}

namespace detail
{

/// A member's name, several between commas, or a number.
template <class E, class IsSame>
std::optional<E> ParseEnum(std::string_view text, IsSame isSame)
{
    if (const auto number = persistence::ParseValue<std::int64_t>(text)) return E(*number);

    const std::vector<std::string_view> names = engine::SplitList(text);
    std::int64_t value = 0;
    for (const std::string_view name : names)
    {
        const auto isNamed = [&](E member) { return isSame(engine::NameOf(member), name); };
        const std::vector<E> members = GetEnumValues<E>();
        const auto member = std::ranges::find_if(members, isNamed);
        if (member == members.end()) return {};
        value |= std::int64_t(*member);
    }
    return names.empty() ? std::nullopt : std::optional(E(value));
}

} // namespace detail

/// Names in any letters.
template <class E>
    requires std::is_enum_v<E>
std::optional<E> TryParseToEnum(std::string_view text)
{
    return detail::ParseEnum<E>(text, engine::EqualsIgnoringCase);
}

/// Names letter by letter; throws where the text is none.
template <class E>
    requires std::is_enum_v<E>
E ParseToEnum(std::string_view text)
{
    const auto value = detail::ParseEnum<E>(text, std::equal_to<std::string_view>());
    if (!value) throw std::invalid_argument(std::string(text));
    return *value;
}

} // namespace core
