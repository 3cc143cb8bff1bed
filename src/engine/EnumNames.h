#pragma once

#include <array>
#include <cstddef>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine
{

namespace detail
{

template <auto Value>
constexpr std::string_view EnumValueName()
{
    // "... [Value = engine::Edge::Left]", or a number in brackets where no member has the value.
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("Value = ") + 8);
    text.remove_suffix(1);
    if (text.front() == '(' && text.find("::", text.find(')')) == text.npos) return {};
    return text.substr(text.rfind(':') + 1);
}

template <class E, std::size_t... Values>
constexpr auto ListEnumNames(std::index_sequence<Values...>)
{
    return std::array{EnumValueName<static_cast<E>(Values)>()...};
}

template <class E>
inline constexpr auto EnumNames = ListEnumNames<E>(std::make_index_sequence<64>());

} // namespace detail

/// Members with the values 0 to 63; empty for any other value.
template <class E>
    requires std::is_enum_v<E>
constexpr std::string_view NameOf(E value)
{
    const auto index = static_cast<std::size_t>(value);
    return index < detail::EnumNames<E>.size() ? detail::EnumNames<E>[index] : std::string_view();
}

template <class E>
    requires std::is_enum_v<E>
constexpr std::optional<E> EnumFrom(std::string_view name)
{
    for (std::size_t i = 0; i < detail::EnumNames<E>.size(); ++i)
        if (!name.empty() && detail::EnumNames<E>[i] == name) return static_cast<E>(i);
    return {};
}

} // namespace engine
