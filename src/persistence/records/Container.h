#pragma once

#include "persistence/Outcome.h"
#include "persistence/records/Reader.h"
#include "persistence/records/Writer.h"

namespace persistence
{

/// All about a container but the values.
struct ContainerInfo
{
    std::uint16_t ContainerId;
    std::uint8_t ClassId;
    platform::BytesView Description; ///< of the root's class and all others
};

template <Record T>
inline constexpr ContainerInfo ContainerInfoOf = {T::ContainerId, T::ClassId, DescriptionOf<T>};

namespace detail
{

/// Reads on up to the values.
void EnterContainer(Reader& reader, std::uint8_t classId, std::string_view typeName);
Outcome FailedContainer(Edition edition, std::string error);

} // namespace detail

/// With room for the values at its end.
platform::Bytes BeginContainer(const ContainerInfo& info, std::size_t contentSize);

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
        auto made = BeginContainer(ContainerInfoOf<T>, measure.Size());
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
        detail::EnterContainer(reader, T::ClassId, engine::ShortTypeName<T>());
        if (reader.TakeFields(record)) return {};
        return detail::FailedContainer(EditionOf<T>, "[Serializer] The record is absent");
    }
    catch (const std::exception& error)
    {
        return detail::FailedContainer(EditionOf<T>, error.what());
    }
}

/// For a container whose record nobody here knows. What is described in `info` lies in `bytes`.
Outcome ReadUnknownContainer(platform::BytesView bytes, ContainerInfo& info, IStoredValues& values);

} // namespace persistence
