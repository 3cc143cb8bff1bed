#pragma once

#include "engine/TypeName.h"
#include "persistence/records/Description.h"
#include "persistence/records/Edition.h"
#include "platform/Bytes.h"

#include <cstring>

namespace persistence
{

/// Sees stored values without knowing the record that they belong to.
class IStoredValues
{
public:
    virtual ~IStoredValues() = default;

    /// A record with so many fields, or a collection with so many elements.
    virtual void Begin(TypeId type, std::size_t count) = 0;
    /// Comes before each value of a record.
    virtual void Field(std::uint8_t index) = 0;
    /// A number as it lies in memory, or a text.
    virtual void Value(TypeId type, platform::BytesView value) = 0;
    virtual void End(TypeId type) = 0;
};

/// Takes values out of stored bytes, by what these bytes say of themselves. Whatever they hold, it reads
/// nothing beyond their end, nests no deeper than `LevelLimit` and makes no more than `EmptyLimit` values out
/// of nothing.
class Reader
{
public:
    static constexpr int LevelLimit = 64;
    static constexpr int EmptyLimit = 65'535;

    Reader(Edition edition, platform::BytesView bytes) : m_edition(edition), m_bytes(bytes) {}

    /// The classes in the next bytes; the last of them may run on. Answers all that belongs to them.
    platform::BytesView TakeDescription(std::size_t length);

    template <class T>
    T Take()
    {
        static_assert(std::is_trivially_copyable_v<T> && !std::is_same_v<T, bool>);
        T value;
        std::memcpy(&value, TakeRaw(sizeof(T)).data(), sizeof(T));
        return value;
    }

    /// Fields that the bytes lack keep their values. False when the record's whole class is missing.
    template <Record T>
    bool TakeFields(T& record)
    {
        const Class& stored = FindClass(T::ClassId, engine::ShortTypeName<T>());
        Nest(
            [&]
            {
                for (std::size_t i = 0; i < stored.FieldCount; ++i)
                    TakeField(record, m_fields[stored.FirstField + i]);
            });
        return stored.IsKnown;
    }

    /// All values of a record, to somebody who doesn't know it.
    void TakeUnknown(std::uint8_t classId, IStoredValues& values)
    {
        m_watcher = &values;
        SkipRecord(classId);
    }

private:
    struct Type
    {
        std::uint8_t Id;
        /// Where a dictionary's value is described; the first part of any type stands right after it.
        std::uint32_t SecondPart = 0;
    };
    struct StoredField
    {
        std::uint8_t Index;
        std::uint32_t Type;
    };
    struct Class
    {
        std::uint32_t FirstField = 0;
        std::uint8_t FieldCount = 0;
        bool IsKnown = false;
    };

    /// What is stored under another kind than today's is read as today's: the number alone counts.
    template <Record T>
    void TakeField(T& record, StoredField stored)
    {
        const bool isTaken = AnyField<T>(
            [&](auto field)
            {
                if constexpr (field.IsStored)
                {
                    if (field.Index != stored.Index) return false;
                    TakeInto(field.Of(record));
                    return true;
                }
                else
                    return false;
            });
        if (!isTaken) Skip(stored.Type);
    }

    template <class T>
    void TakeInto(T& value)
    {
        if constexpr (Record<T>)
        {
            value = T();
            TakeFields(value);
        }
        else if constexpr (IsOptional<T>)
            TakeOptional(value);
        else if constexpr (IsSequence<T>)
            TakeSequence(value);
        else if constexpr (IsDictionary<T>)
            TakeDictionary(value);
        else if constexpr (std::is_same_v<T, std::string>)
            value = TakeText();
        else if constexpr (std::is_same_v<T, bool>)
            value = Take<std::uint8_t>() == 1;
        else
            value = Take<T>();
    }

    template <class T>
    void TakeOptional(std::optional<T>& value)
    {
        T taken{};
        bool isThere;
        if constexpr (Record<T>)
            isThere = TakeFields(taken);
        else
        {
            TakeInto(taken);
            isThere = taken != T();
        }
        value = isThere ? std::optional(std::move(taken)) : std::nullopt;
    }

    template <class T>
    void TakeSequence(T& values)
    {
        using Element = typename T::value_type;
        const std::size_t count = Take<std::uint16_t>();
        values.clear();
        if constexpr (IsPlainNumber<Element>)
        {
            const auto raw = TakeRaw(count * sizeof(Element));
            values.resize(count);
            if (count > 0) std::memcpy(values.data(), raw.data(), raw.size());
        }
        else
        {
            values.reserve(std::min(count, m_bytes.size() - m_position));
            for (std::size_t i = 0; i < count; ++i)
            {
                Element element{};
                TakeInto(element);
                values.push_back(std::move(element));
            }
        }
    }

    template <class Key, class Value>
    void TakeDictionary(Dictionary<Key, Value>& values)
    {
        values.Clear();
        for (int left = Take<std::uint16_t>(); left > 0; --left)
        {
            Key key{};
            TakeInto(key);
            if constexpr (std::is_same_v<Key, std::string>)
                if (key.empty()) throw SerializationError("[Serializer] A dictionary has an absent key");
            Value value{};
            TakeInto(value);
            if (!values.Add(std::move(key), std::move(value)))
                throw SerializationError("[Serializer] A dictionary has the same key twice");
        }
    }

    template <class Call>
    void Nest(Call call)
    {
        const std::size_t start = m_position;
        if (++m_level > LevelLimit) throw SerializationError("[Serializer] Too many levels");
        call();
        --m_level;
        if (m_position == start && ++m_emptyCount > EmptyLimit)
            throw SerializationError("[Serializer] Too many values without bytes");
    }

    platform::BytesView TakeRaw(std::size_t size);
    std::string TakeText();
    std::uint32_t TakeType();
    /// In the first edition an unknown class has no fields.
    const Class& FindClass(std::uint8_t id, std::string_view typeName) const;
    void Skip(std::uint32_t type);
    void SkipRecord(std::uint8_t id);
    void SkipCollection(std::uint32_t place);

    Edition m_edition;
    platform::BytesView m_bytes;
    IStoredValues* m_watcher = nullptr; ///< of what is skipped
    std::size_t m_position = 0;
    int m_level = 0;
    int m_emptyCount = 0;
    std::array<Class, std::size_t(TypeId::FirstOfValues)> m_classes{};
    std::vector<StoredField> m_fields;
    std::vector<Type> m_types;
};

} // namespace persistence
