/*
 * Writes and reads what surrounds the values of a container. `BeginContainer` lays out everything
 * up to the values and leaves room for them, which the caller fills. Reading goes the same way in
 * the same order through `TakeInfo`, after which the reader stands at the first value. Damage is
 * thrown inside and becomes a failed `Outcome` at the outer functions.
 */
#include "persistence/records/Container.h"

#include "persistence/records/Reports.h"

#include <fmt/format.h>

namespace persistence
{

namespace
{

/// A container is a byte for the format's version, this header, the classes, the root's class id and its
/// values.
#pragma pack(push, 1)
struct SerializationHeader
{
    std::uint16_t PayloadType; ///< the root's container id
    std::uint16_t PayloadVersion;
    std::uint32_t DescriptionPointer;
    std::uint16_t DescriptionLength; ///< the only one that readers need
    std::uint32_t ContentPointer;
    // Counts the values without the class id before them.
    std::uint32_t ContentLength;
};
#pragma pack(pop)

constexpr std::uint8_t FormatVersion = 1;

// 1 + 18 = 19, as the header is packed without gaps.
constexpr std::size_t DescriptionPointer = 1 + sizeof(SerializationHeader);

ContainerInfo TakeInfo(Reader& reader)
{
    const auto version = reader.Take<std::uint8_t>();
    // Comes before the header is taken, so that a lone byte 2 gives this error and not an early
    // end.
    if (version != FormatVersion)
        throw SerializationError(
            fmt::format("[Serializer] Required version not equal to supported. required {}", version));

    const auto header = reader.Take<SerializationHeader>();
    // Must be taken before the class id, which follows it in the bytes.
    const auto description = reader.TakeDescription(header.DescriptionLength);
    return {header.PayloadType, reader.Take<std::uint8_t>(), description};
}

} // namespace

platform::Bytes BeginContainer(const ContainerInfo& info, std::size_t contentSize)
{
    const std::size_t contentPointer = DescriptionPointer + info.Description.size();
    const SerializationHeader header{
        .PayloadType = info.ContainerId,
        .PayloadVersion = 1,
        .DescriptionPointer = DescriptionPointer,
        .DescriptionLength = std::uint16_t(info.Description.size()),
        .ContentPointer = std::uint32_t(contentPointer),
        .ContentLength = std::uint32_t(contentSize),
    };

    // The one byte more is for the class id, which stands between the description and the values.
    platform::Bytes bytes(contentPointer + 1 + contentSize);
    bytes[0] = FormatVersion;
    std::memcpy(&bytes[1], &header, sizeof(header));
    std::ranges::copy(info.Description, bytes.begin() + DescriptionPointer);
    bytes[contentPointer] = info.ClassId;
    return bytes;
}

void detail::EnterContainer(Reader& reader, std::uint8_t classId, std::string_view typeName)
{
    const std::uint8_t marker = TakeInfo(reader).ClassId;
    if (marker != classId)
        throw SerializationError(
            fmt::format("{}GeneratedContainer. DeserializeContent. wrong marker. has: {}, wait: {}", typeName,
                marker, classId));
}

Outcome detail::FailedContainer(Edition edition, std::string error)
{
    // Both editions return the failure, but only the first reports it as well.
    if (edition == Edition::First) LogException(error);
    return Outcome::Failed(std::move(error));
}

Outcome ReadUnknownContainer(platform::BytesView bytes, ContainerInfo& info, IStoredValues& values)
{
    try
    {
        Reader reader(Edition::Second, bytes);
        // Set before the values are read, so it may be filled even when the call fails.
        info = TakeInfo(reader);
        reader.TakeUnknown(info.ClassId, values);
        return {};
    }
    catch (const std::exception& error)
    {
        return Outcome::Failed(error.what());
    }
}

} // namespace persistence
