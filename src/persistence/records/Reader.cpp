/*
 * Walks stored bytes from front to back, reading or passing over values by the description that
 * the bytes carry. TakeDescription has to run before fields are taken or skipped, as it fills the
 * tables of classes, fields and types that the other methods look into. Skip, SkipRecord and
 * SkipCollection call each other down to single values and tell the watcher, if there is one, what
 * they pass. The position moves only in TakeRaw, so its check covers every read.
 */
#include "persistence/records/Reader.h"

#include "engine/text/Utf8.h"

#include <fmt/format.h>

namespace persistence
{

namespace
{

/// 0 for kinds without a size of their own, and for those that nobody knows.
std::size_t FixedSizeOf(std::uint8_t id)
{
    switch (TypeId(id))
    {
    case TypeId::Bool:
    case TypeId::Byte:
        return 1;
    case TypeId::Short:
    case TypeId::UShort:
    case TypeId::TwoBytes:
        return 2;
    case TypeId::Int:
    case TypeId::UInt:
    case TypeId::Float:
        return 4;
    case TypeId::Long:
    case TypeId::ULong:
    case TypeId::EightBytes:
        return 8;
    default:
        return 0;
    }
}

bool IsCollection(std::uint8_t id)
{
    // Relies on the collection kinds standing side by side in TypeId, with Array first and
    // Dictionary last.
    return TypeId(id) >= TypeId::Array && TypeId(id) <= TypeId::Dictionary;
}

} // namespace

platform::BytesView Reader::TakeRaw(std::size_t size)
{
    // Compares with what is left instead of adding to the position, so a huge size can't overflow.
    // The position never passes the end, so the subtraction can't wrap either.
    if (size > m_bytes.size() - m_position) throw SerializationError("[Serializer] The bytes end too early");

    m_position += size;
    return m_bytes.subspan(m_position - size, size);
}

std::string Reader::TakeText()
{
    const auto raw = TakeRaw(Take<std::uint16_t>());
    std::string text(raw.begin(), raw.end());
    return engine::IsUtf8(text) ? text : engine::ToUtf8(engine::FromUtf8(text));
}

platform::BytesView Reader::TakeDescription(std::size_t length)
{
    const std::size_t start = m_position;
    const std::size_t end = start + length;
    // The length is compared only between classes, so a class that begins before the end is read
    // whole, and the returned view covers it.
    while (m_position < end)
    {
        const auto id = Take<std::uint8_t>();
        const auto fieldCount = Take<std::uint8_t>();
        // The first description of an id wins. FirstField is noted before the loop below adds the
        // fields; those of a repeated or too high id are still read, to keep the position right,
        // but no class points to them.
        if (id < m_classes.size() && !m_classes[id].IsKnown)
            m_classes[id] = {std::uint32_t(m_fields.size()), fieldCount, true};
        for (int i = 0; i < fieldCount; ++i)
        {
            const auto index = Take<std::uint8_t>();
            m_fields.push_back({index, TakeType()});
        }
    }
    return m_bytes.subspan(start, m_position - start);
}

// Lays a type out flat, each part right behind its owner, and returns the owner's place. A
// dictionary from Byte to a list of Int takes four places: 0 the dictionary, 1 Byte, 2 the list, 3
// Int; SecondPart of place 0 is then 2.
std::uint32_t Reader::TakeType()
{
    const auto place = std::uint32_t(m_types.size());
    Nest(
        [&]
        {
            const auto id = Take<std::uint8_t>();
            m_types.push_back({id});
            if (!IsCollection(id)) return;

            TakeType();
            // Goes by place and holds no reference, because the nested calls grow m_types and may
            // move its elements.
            if (TypeId(id) == TypeId::Dictionary) m_types[place].SecondPart = TakeType();
        });
    return place;
}

const Reader::Class& Reader::FindClass(std::uint8_t id, std::string_view typeName) const
{
    const Class& found = m_classes[id];
    if (!found.IsKnown && m_edition == Edition::Second)
        throw SerializationError(
            fmt::format("[Serializer] Can't find deserialization description for type '{}'", typeName));
    return found;
}

void Reader::Skip(std::uint32_t place)
{
    Nest(
        [&]
        {
            const std::uint8_t id = m_types[place].Id;
            if (id < m_classes.size()) return SkipRecord(id);
            if (IsCollection(id)) return SkipCollection(place);

            // A kind without a known size takes no bytes here; Nest counts such empty values and
            // stops when there are too many.
            const auto value = TakeRaw(TypeId(id) == TypeId::Text ? Take<std::uint16_t>() : FixedSizeOf(id));
            if (m_watcher) m_watcher->Value(TypeId(id), value);
        });
}

void Reader::SkipRecord(std::uint8_t id)
{
    // Unlike FindClass, this refuses an unknown class in both editions: without its field list
    // nobody can tell where the record ends.
    const Class stored = id < m_classes.size() ? m_classes[id] : Class();
    if (!stored.IsKnown)
        throw SerializationError(fmt::format("VellSerializer.{} Try skip unknown type with id: '{}'",
            m_edition == Edition::First ? "SkipCustomTypeItem" : "SkipCustomTypeItemV2", id));

    if (m_watcher) m_watcher->Begin(TypeId(id), stored.FieldCount);
    for (std::size_t i = 0; i < stored.FieldCount; ++i)
    {
        const StoredField field = m_fields[stored.FirstField + i];
        if (m_watcher) m_watcher->Field(field.Index);
        Skip(field.Type);
    }
    if (m_watcher) m_watcher->End(TypeId(id));
}

void Reader::SkipCollection(std::uint32_t place)
{
    const Type type = m_types[place];
    const bool isDictionary = TypeId(type.Id) == TypeId::Dictionary;
    const std::size_t count = Take<std::uint16_t>();
    const std::size_t elementSize = isDictionary ? 0 : FixedSizeOf(m_types[place + 1].Id);
    if (elementSize > 0 && !m_watcher)
    {
        // Without a watcher, elements of fixed size are passed in one step: 1000 Ints are 4000
        // bytes. With one, the loop below must report them singly.
        TakeRaw(count * elementSize);
        return;
    }

    if (m_watcher) m_watcher->Begin(TypeId(type.Id), count);
    for (std::size_t i = 0; i < count; ++i)
    {
        // All elements share one description, so the place stays the same while the position moves
        // on.
        Skip(place + 1);
        if (isDictionary) Skip(type.SecondPart);
    }
    if (m_watcher) m_watcher->End(TypeId(type.Id));
}

} // namespace persistence
