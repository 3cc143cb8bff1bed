#pragma once

#include <array>
#include <cstddef>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine
{

/// Members have names up to the value 63. An enumeration with larger ones lists them in a specialisation.
template <class E>
inline constexpr std::array<E, 0> MembersAbove63{};

namespace detail
{

template <auto Value>
constexpr std::string_view EnumValueName()
{
    // "... [Value = engine::Edge::Left]", or a number in brackets where no member has the value.
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("Value = ") + 8);
    text.remove_suffix(1);
    if (text.front() == '(' && text.find("::", text.rfind(')')) == text.npos) return {};
    return text.substr(text.rfind(':') + 1);
}

template <class E, std::size_t... Values>
constexpr auto ListEnumNames(std::index_sequence<Values...>)
{
    return std::array{EnumValueName<static_cast<E>(Values)>()...};
}

template <class E>
inline constexpr auto EnumNames = ListEnumNames<E>(std::make_index_sequence<64>());

template <class E, std::size_t... Indices>
constexpr auto ListEnumNamesAbove63(std::index_sequence<Indices...>)
{
    return std::array<std::string_view, sizeof...(Indices)>{EnumValueName<MembersAbove63<E>[Indices]>()...};
}

template <class E>
inline constexpr auto EnumNamesAbove63 =
    ListEnumNamesAbove63<E>(std::make_index_sequence<MembersAbove63<E>.size()>());

} // namespace detail

/// Empty for a value that is no member's.
template <class E>
    requires std::is_enum_v<E>
constexpr std::string_view NameOf(E value)
{
    const auto index = static_cast<std::size_t>(value);
    if (index < detail::EnumNames<E>.size()) return detail::EnumNames<E>[index];
    for (std::size_t i = 0; i < MembersAbove63<E>.size(); ++i)
        if (MembersAbove63<E>[i] == value) return detail::EnumNamesAbove63<E>[i];
    return {};
}

template <class E>
    requires std::is_enum_v<E>
constexpr std::optional<E> EnumFrom(std::string_view name)
{
    for (std::size_t i = 0; i < detail::EnumNames<E>.size(); ++i)
        if (!name.empty() && detail::EnumNames<E>[i] == name) return static_cast<E>(i);
    for (std::size_t i = 0; i < MembersAbove63<E>.size(); ++i)
        if (detail::EnumNamesAbove63<E>[i] == name) return MembersAbove63<E>[i];
    return {};
}

} // namespace engine
