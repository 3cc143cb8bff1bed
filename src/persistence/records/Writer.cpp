/*
 * Holds the parts of Writer that don't depend on the value's type: raw bytes, texts, counts and
 * the answer to an absent record. Everything ends in PutRaw, which counts in both modes and copies
 * only when there is a target.
 */
#include "persistence/records/Writer.h"

#include "engine/text/Utf8.h"
#include "persistence/records/Reports.h"

#include <fmt/format.h>

#include <cstring>

namespace persistence
{

namespace
{

constexpr std::size_t CountLimit = 65'535;

} // namespace

void Writer::PutRaw(const void* data, std::size_t size)
{
    if (m_isWriting && size > 0)
    {
        // The target has a fixed size, so a record that has grown since it was measured would
        // otherwise be written past the end.
        if (m_size + size > m_target.size())
            throw SerializationError("The record changed while it was written");
        std::memcpy(&m_target[m_size], data, size);
    }
    m_size += size;
}

void Writer::PutText(std::string_view text)
{
    // Converted before the length check, because the conversion can change the number of bytes.
    if (!engine::IsUtf8(text)) return PutText(engine::ToUtf8(engine::FromUtf8(text)));
    if (text.size() > CountLimit)
        throw SerializationError(fmt::format(
            "Try serialize too long string. length (bytes): {}. limit: {}", text.size(), CountLimit));

    Put(std::uint16_t(text.size()));
    PutRaw(text.data(), text.size());
}

void Writer::PutCount(std::size_t count, std::string_view kind)
{
    if (count > CountLimit)
        throw SerializationError(
            fmt::format("Try serialize too long {}. length: {}. limit: {}", kind, count, CountLimit));

    Put(std::uint16_t(count));
}

void Writer::RefuseAbsent(std::string_view typeName) const
{
    if (m_edition == Edition::Second)
        throw SerializationError(
            fmt::format("[Serializer] Try serialize null object of type '{}'", typeName));

    // The first edition only reports it; PutOptional then stores a default record in its place.
    LogNullRef(typeName);
}

} // namespace persistence
