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

} // namespace

platform::BytesView Reader::TakeRaw(std::size_t size)
{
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

void Reader::TakeDescription(std::size_t length)
{
    const std::size_t end = m_position + length;
    while (m_position < end)
    {
        const auto id = Take<std::uint8_t>();
        const auto fieldCount = Take<std::uint8_t>();
        if (id < m_classes.size() && !m_classes[id].IsKnown)
            m_classes[id] = {std::uint32_t(m_fields.size()), fieldCount, true};
        for (int i = 0; i < fieldCount; ++i)
        {
            const auto index = Take<std::uint8_t>();
            m_fields.push_back({index, TakeType()});
        }
    }
}

std::uint32_t Reader::TakeType()
{
    const auto place = std::uint32_t(m_types.size());
    Nest(
        [&]
        {
            const auto id = Take<std::uint8_t>();
            m_types.push_back({id});
            if (TypeId(id) < TypeId::Array || TypeId(id) > TypeId::Dictionary) return;

            TakeType();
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
            const Type type = m_types[place];
            if (type.Id < m_classes.size())
                SkipRecord(type.Id);
            else if (TypeId(type.Id) == TypeId::Text)
                TakeRaw(Take<std::uint16_t>());
            else if (TypeId(type.Id) == TypeId::Array || TypeId(type.Id) == TypeId::List)
                SkipElements(place + 1);
            else if (TypeId(type.Id) == TypeId::Dictionary)
                for (int left = Take<std::uint16_t>(); left > 0; --left)
                {
                    Skip(place + 1);
                    Skip(type.SecondPart);
                }
            else
                TakeRaw(FixedSizeOf(type.Id));
        });
}

void Reader::SkipRecord(std::uint8_t id)
{
    const Class& stored = m_classes[id];
    if (!stored.IsKnown)
        throw SerializationError(fmt::format("VellSerializer.{} Try skip unknown type with id: '{}'",
            m_edition == Edition::First ? "SkipCustomTypeItem" : "SkipCustomTypeItemV2", id));

    for (std::size_t i = 0; i < stored.FieldCount; ++i)
        Skip(m_fields[stored.FirstField + i].Type);
}

void Reader::SkipElements(std::uint32_t elementType)
{
    const std::size_t count = Take<std::uint16_t>();
    const std::size_t size = FixedSizeOf(m_types[elementType].Id);
    if (size > 0)
        TakeRaw(count * size);
    else
        for (std::size_t i = 0; i < count; ++i)
            Skip(elementType);
}

} // namespace persistence
