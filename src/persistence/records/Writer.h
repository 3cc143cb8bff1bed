/*
 * Turns a record into bytes by walking its stored fields, with one Put that picks the form for
 * each kind at compile time. A Writer made without a target only adds up the size; a second one,
 * given a target of that size, repeats the walk and copies. The record must stay the same between
 * the two walks. Counts and texts are laid out as Reader takes them, so changes here need their
 * match there.
 */
#pragma once

#include "engine/TypeName.h"
#include "persistence/records/Edition.h"
#include "persistence/records/Fields.h"
#include "platform/Bytes.h"

#include <bit>
#include <string_view>

namespace persistence
{

static_assert(std::endian::native == std::endian::little, "Stored numbers begin with their lowest byte");

/// Takes the values of a record one after another. Without a place for them it only measures: the same walk
/// serves both.
class Writer
{
public:
    explicit Writer(Edition edition) : m_edition(edition) {}
    Writer(Edition edition, std::span<std::uint8_t> target)
        : m_edition(edition), m_target(target), m_isWriting(true)
    {
    }

    std::size_t Size() const { return m_size; }

    template <class T>
    void Put(const T& value)
    {
        if constexpr (Record<T>)
            ForEachStoredField<T>([&](auto field) { Put(field.Of(value)); });
        else if constexpr (IsOptional<T>)
            PutOptional(value);
        else if constexpr (IsSequence<T>)
            PutSequence(value);
        else if constexpr (IsDictionary<T>)
        {
            // The count goes first, then key and value in turn, which is the order TakeDictionary
            // expects.
            PutCount(value.Count(), "dictionary");
            for (const auto& [key, element] : value)
            {
                Put(key);
                Put(element);
            }
        }
        else if constexpr (std::is_same_v<T, std::string>)
            PutText(value);
        else
            PutRaw(&value, sizeof(value));
    }

private:
    template <class T>
    void PutOptional(const std::optional<T>& value)
    {
        if constexpr (Record<T>)
            if (!value) RefuseAbsent(engine::ShortTypeName<T>());
        // Absence has no mark of its own. An absent Int and a 0 both become four zero bytes, and
        // Reader takes both for absent.
        Put(value ? *value : T());
    }

    template <class T>
    void PutSequence(const T& values)
    {
        using Element = typename T::value_type;
        constexpr bool IsArray = std::is_same_v<T, Array<Element>>;
        constexpr bool IsByteArray = std::is_same_v<T, Array<std::uint8_t>>;
        // The kind serves only the message about too many elements; it isn't stored.
        PutCount(values.size(), IsByteArray ? "byte[]" : IsArray ? "array" : "list");
        // Plain numbers lie in memory just as they are stored, so one copy does for the whole
        // sequence.
        if constexpr (IsPlainNumber<Element>)
            PutRaw(values.data(), values.size() * sizeof(Element));
        else
            for (const Element& element : values)
                Put(element);
    }

    void PutRaw(const void* data, std::size_t size);
    void PutText(std::string_view text);
    void PutCount(std::size_t count, std::string_view kind);
    /// Returns only in the first edition.
    void RefuseAbsent(std::string_view typeName) const;

    Edition m_edition;
    std::span<std::uint8_t> m_target;
    // Kept apart from the target, as an empty target is still a target: writing to it must fail
    // and not turn into measuring.
    bool m_isWriting = false;
    // The measured size and, while writing, also the place of the next byte.
    std::size_t m_size = 0;
};

} // namespace persistence
