#pragma once

#include "persistence/Outcome.h"
#include "persistence/records/Reader.h"
#include "persistence/records/Writer.h"

namespace persistence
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
    std::uint32_t ContentLength;
};
#pragma pack(pop)

namespace detail
{

/// All about a record's container but the values.
struct ContainerFrame
{
    std::uint16_t ContainerId;
    std::uint8_t ClassId;
    platform::BytesView Description;
    std::string_view TypeName;
};

template <Record T>
constexpr ContainerFrame FrameOf()
{
    return {T::ContainerId, T::ClassId, DescriptionOf<T>, engine::ShortTypeName<T>()};
}

/// Room for the values is left at the end.
platform::Bytes BeginContainer(const ContainerFrame& frame, std::size_t contentSize);
/// Reads on up to the values.
void EnterContainer(Reader& reader, const ContainerFrame& frame);
Outcome FailedContainer(Edition edition, std::string error);

} // namespace detail

/// The values alone, without a word about what they are.
template <Record T>
platform::Bytes WriteFields(const T& record)
{
    Writer measure(EditionOf<T>);
    measure.Put(record);
    platform::Bytes bytes(measure.Size());
    Writer(EditionOf<T>, bytes).Put(record);
    return bytes;
}

/// The form in which records are stored and sent: it says what it holds, so that older and newer shapes of a
/// record read each other. Fails when a collection or text is too long or a record is absent.
template <Record T>
Outcome SerializeContainer(const T& record, platform::Bytes& bytes)
{
    bytes.clear();
    try
    {
        Writer measure(EditionOf<T>);
        measure.Put(record);
        auto made = detail::BeginContainer(detail::FrameOf<T>(), measure.Size());
        Writer(EditionOf<T>, std::span(made).last(measure.Size())).Put(record);
        bytes = std::move(made);
        return {};
    }
    catch (const std::exception& error)
    {
        return detail::FailedContainer(EditionOf<T>, error.what());
    }
}

/// Fills a fresh record; what the bytes lack keeps the value that it came with. After a failure the record is
/// of no use.
template <Record T>
Outcome DeserializeContainer(platform::BytesView bytes, T& record)
{
    try
    {
        Reader reader(EditionOf<T>, bytes);
        detail::EnterContainer(reader, detail::FrameOf<T>());
        if (reader.TakeFields(record)) return {};
        return detail::FailedContainer(EditionOf<T>, "[Serializer] The record is absent");
    }
    catch (const std::exception& error)
    {
        return detail::FailedContainer(EditionOf<T>, error.what());
    }
}

} // namespace persistence
