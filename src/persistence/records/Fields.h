#pragma once

#include "persistence/records/Collections.h"

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

namespace persistence
{

namespace detail
{

template <auto Pointer>
constexpr std::string_view MemberName()
{
    // "... [Pointer = &game::BoardData::WhiteCheckers]"
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_suffix(1);
    return text.substr(text.rfind(':') + 1);
}

} // namespace detail

/// Known to JSON alone. A function without arguments is written and never read.
template <auto Pointer>
struct Member
{
    static constexpr std::string_view Name = detail::MemberName<Pointer>();
    static constexpr bool IsStored = false;
    static constexpr bool IsReadOnly = std::is_member_function_pointer_v<decltype(Pointer)>;

    static decltype(auto) Of(auto& record)
    {
        if constexpr (IsReadOnly)
            return (record.*Pointer)();
        else
            return (record.*Pointer);
    }
};

/// Stored under its number, and in JSON under the member's own name.
template <int Number, auto Pointer>
struct Field : Member<Pointer>
{
    static_assert(Number >= 0 && Number <= 255 && !Member<Pointer>::IsReadOnly);

    static constexpr bool IsStored = true;
    static constexpr std::uint8_t Index = Number;
};

/// The fields of a base, then one's own.
template <class BaseFields, class... Own>
using MoreFields = decltype(std::tuple_cat(BaseFields(), std::tuple<Own...>()));

/// A record lists its fields in the order in which it declares them.
template <class T>
concept Record = requires { typename T::Fields; };

/// Calls with each field in turn, until one answers true.
template <Record T, class Call>
constexpr bool AnyField(Call call)
{
    return std::apply([&](auto... fields) { return (call(fields) || ...); }, typename T::Fields());
}

template <Record T, class Call>
constexpr void ForEachField(Call call)
{
    std::apply([&](auto... fields) { (call(fields), ...); }, typename T::Fields());
}

template <Record T, class Call>
constexpr void ForEachStoredField(Call call)
{
    ForEachField<T>(
        [&](auto field)
        {
            if constexpr (field.IsStored) call(field);
        });
}

/// Stored fields stand in the order of their numbers, each of which is used once.
template <Record T>
constexpr bool AreNumbersRising()
{
    int last = -1;
    return !AnyField<T>(
        [&](auto field)
        {
            if constexpr (field.IsStored) return field.Index <= std::exchange(last, field.Index);
            return false;
        });
}

/// Whether a member is listed among the stored fields.
template <Record T, auto Pointer>
inline constexpr bool IsStoredMember = AnyField<T>(
    [](auto field) { return field.IsStored && std::is_base_of_v<Member<Pointer>, decltype(field)>; });

/// What stands behind a field.
template <class Field, Record T>
using ValueOf = std::remove_cvref_t<decltype(Field::Of(std::declval<T&>()))>;

/// Stored as it lies in memory.
template <class T>
inline constexpr bool IsPlainNumber =
    (std::is_arithmetic_v<T> || std::is_enum_v<T>)&&!std::is_same_v<T, bool>;

template <class T>
inline constexpr bool IsOptional = false;
template <class T>
inline constexpr bool IsOptional<std::optional<T>> = true;

template <class T>
inline constexpr bool IsSequence = false;
template <class T>
inline constexpr bool IsSequence<std::vector<T>> = true;
template <class T>
inline constexpr bool IsSequence<Array<T>> = true;
template <class T>
inline constexpr bool IsSequence<TolerantList<T>> = true;

template <class T>
inline constexpr bool IsDictionary = false;
template <class Key, class Value>
inline constexpr bool IsDictionary<Dictionary<Key, Value>> = true;

} // namespace persistence
