/*
 * Builds at compile time the bytes that tell which classes a container holds and how their stored
 * fields are typed. The walk starts at the outermost record, writes its class id, its count of
 * fields and the number and type of each, then goes on to the records inside those fields. Classes
 * are remembered by id, so one that occurs in several places is written once. The bytes end up in
 * an array, since a vector can't outlive constant evaluation.
 */
#pragma once

#include "persistence/records/Fields.h"

#include <array>
#include <vector>

namespace persistence
{

/// How a container names the kind of a stored value; below 200 it is the class id of a record.
enum class TypeId : std::uint8_t
{
    FirstOfValues = 200,
    Bool = 200,
    Byte = 201,
    Short = 202,
    UShort = 203,
    Int = 204,
    UInt = 205,
    Long = 206,
    ULong = 207,
    Text = 208,
    Array = 209,      ///< followed by the element's type
    List = 210,       ///< the same
    Dictionary = 211, ///< followed by the types of key and value
    TwoBytes = 212,   ///< nobody writes it
    Float = 213,
    EightBytes = 214, ///< nobody writes it
};

namespace detail
{

template <class T>
constexpr TypeId TypeIdOf()
{
    if constexpr (std::is_enum_v<T>)
        return TypeIdOf<std::underlying_type_t<T>>();
    else if constexpr (Record<T>)
        return TypeId(T::ClassId);
    else if constexpr (std::is_same_v<T, bool>)
        return TypeId::Bool;
    else if constexpr (std::is_same_v<T, float>)
        return TypeId::Float;
    else if constexpr (std::is_same_v<T, std::string>)
        return TypeId::Text;
    else
    {
        static_assert(std::is_integral_v<T>, "No stored form holds this type");
        constexpr TypeId Signed[] = {TypeId::Byte, TypeId::Short, TypeId::Int, TypeId::Long};
        constexpr TypeId Unsigned[] = {TypeId::Byte, TypeId::UShort, TypeId::UInt, TypeId::ULong};
        static_assert(sizeof(T) > 1 || std::is_unsigned_v<T>, "A stored byte has no sign");
        // The size picks the entry by its power of two: 4 bytes have 2 trailing zero bits, so
        // std::int32_t gives Int and std::uint32_t gives UInt.
        return (std::is_signed_v<T> ? Signed : Unsigned)[std::countr_zero(sizeof(T))];
    }
}

class Describer
{
public:
    template <Record T>
    constexpr void AddClass()
    {
        static_assert(T::ClassId < 200);
        static_assert(AreNumbersRising<T>(), "Each stored field needs a number above that of the last one");
        const void*& known = m_known[T::ClassId];
        if (known == &Identity<T>) return;
        // In constant evaluation a throw stops the compilation.
        if (known) throw "Two records of one container share a class id";
        // Set before the fields are walked: a record that holds a list of its own kind then finds
        // itself known, and the recursion ends.
        known = &Identity<T>;

        Text.push_back(T::ClassId);
        // A position rather than a reference, because later push_back calls may move the bytes.
        // Class 5 with a std::int32_t under 1 and a vector of strings under 3 gives 5, 2, 1, 204,
        // 3, 210, 208.
        const std::size_t count = Text.size();
        Text.push_back(0);
        ForEachStoredField<T>(
            [&](auto field)
            {
                ++Text[count];
                Text.push_back(field.Index);
                AddType<ValueOf<decltype(field), T>>();
            });
        // A second pass, so that the entries of inner classes follow this one instead of splitting
        // its fields.
        ForEachStoredField<T>([&](auto field) { AddClassesOf<ValueOf<decltype(field), T>>(); });
    }

    std::vector<std::uint8_t> Text;

private:
    // Only the address matters: it differs from type to type and so stands for the class.
    template <class T>
    static constexpr char Identity = 0;

    template <class T>
    constexpr void AddType()
    {
        // An optional leaves no trace; it is described as the value it may hold.
        if constexpr (IsOptional<T>)
            AddType<typename T::value_type>();
        else if constexpr (IsSequence<T>)
        {
            const bool isArray = std::is_same_v<T, Array<typename T::value_type>>;
            Text.push_back(std::uint8_t(isArray ? TypeId::Array : TypeId::List));
            AddType<typename T::value_type>();
        }
        else if constexpr (IsDictionary<T>)
        {
            Text.push_back(std::uint8_t(TypeId::Dictionary));
            AddType<typename T::Entry::first_type>();
            AddType<typename T::Entry::second_type>();
        }
        else
            Text.push_back(std::uint8_t(TypeIdOf<T>()));
    }

    template <class T>
    constexpr void AddClassesOf()
    {
        if constexpr (IsOptional<T> || IsSequence<T>)
            AddClassesOf<typename T::value_type>();
        else if constexpr (IsDictionary<T>)
            AddClassesOf<typename T::Entry::second_type>();
        else if constexpr (Record<T>)
            AddClass<T>();
    }

    std::array<const void*, 200> m_known{};
};

template <Record T>
constexpr std::vector<std::uint8_t> Describe()
{
    Describer describer;
    describer.AddClass<T>();
    return describer.Text;
}

// Describe runs once here for the size and again for the bytes, as the array's type needs the size
// first.
template <Record T>
constexpr std::size_t DescriptionSize = Describe<T>().size();

template <Record T>
constexpr auto MakeDescription()
{
    std::array<std::uint8_t, DescriptionSize<T>> text{};
    std::ranges::copy(Describe<T>(), text.begin());
    return text;
}

} // namespace detail

/// The classes of a record and of all records in it, as a container lists them.
template <Record T>
inline constexpr auto DescriptionOf = detail::MakeDescription<T>();

} // namespace persistence
