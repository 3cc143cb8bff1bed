#pragma once

#include "persistence/records/Container.h"

#include <map>

namespace persistence
{

/// What the stored fields of a container's classes are called, by class id and number.
using FieldNames = std::map<std::pair<std::uint8_t, std::uint8_t>, std::string_view>;

namespace detail
{

template <class T>
void AddFieldNames(FieldNames& names)
{
    if constexpr (IsOptional<T> || IsSequence<T>)
        AddFieldNames<typename T::value_type>(names);
    else if constexpr (IsDictionary<T>)
        AddFieldNames<typename T::Entry::second_type>(names);
    else if constexpr (Record<T>)
        ForEachStoredField<T>(
            [&](auto field)
            {
                const bool isNew = names.emplace(std::pair(T::ClassId, field.Index), field.Name).second;
                if (isNew) AddFieldNames<ValueOf<decltype(field), T>>(names);
            });
}

} // namespace detail

/// Those of the record that a container was written from; none when it is none of these.
template <Record... Known>
FieldNames FindFieldNames(const ContainerInfo& info)
{
    FieldNames names;
    const auto addIfSame = [&]<class T>(std::type_identity<T>)
    {
        const ContainerInfo& known = ContainerInfoOf<T>;
        const bool isSame = known.ContainerId == info.ContainerId && known.ClassId == info.ClassId &&
                            std::ranges::equal(known.Description, info.Description);
        if (isSame) detail::AddFieldNames<T>(names);
    };
    (addIfSame(std::type_identity<Known>()), ...);
    return names;
}

} // namespace persistence
