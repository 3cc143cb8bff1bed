#include "persistence/records/Container.h"

#include "persistence/records/Reports.h"

#include <fmt/format.h>

namespace persistence::detail
{

namespace
{

constexpr std::uint8_t FormatVersion = 1;

constexpr std::size_t DescriptionPointer = 1 + sizeof(SerializationHeader);

} // namespace

platform::Bytes BeginContainer(const ContainerFrame& frame, std::size_t contentSize)
{
    const std::size_t contentPointer = DescriptionPointer + frame.Description.size();
    const SerializationHeader header{
        .PayloadType = frame.ContainerId,
        .PayloadVersion = 1,
        .DescriptionPointer = DescriptionPointer,
        .DescriptionLength = std::uint16_t(frame.Description.size()),
        .ContentPointer = std::uint32_t(contentPointer),
        .ContentLength = std::uint32_t(contentSize),
    };

    platform::Bytes bytes(contentPointer + 1 + contentSize);
    bytes[0] = FormatVersion;
    std::memcpy(&bytes[1], &header, sizeof(header));
    std::ranges::copy(frame.Description, bytes.begin() + DescriptionPointer);
    bytes[contentPointer] = frame.ClassId;
    return bytes;
}

void EnterContainer(Reader& reader, const ContainerFrame& frame)
{
    const auto version = reader.Take<std::uint8_t>();
    if (version != FormatVersion)
        throw SerializationError(
            fmt::format("[Serializer] Required version not equal to supported. required {}", version));

    reader.TakeDescription(reader.Take<SerializationHeader>().DescriptionLength);
    const auto marker = reader.Take<std::uint8_t>();
    if (marker != frame.ClassId)
        throw SerializationError(
            fmt::format("{}GeneratedContainer. DeserializeContent. wrong marker. has: {}, wait: {}",
                frame.TypeName, marker, frame.ClassId));
}

Outcome FailedContainer(Edition edition, std::string error)
{
    if (edition == Edition::First) LogException(error);
    return Outcome::Failed(std::move(error));
}

} // namespace persistence::detail
