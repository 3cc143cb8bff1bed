#pragma once

#include "persistence/Outcome.h"
#include "platform/files/OpenedFile.h"

#include <array>
#include <memory>
#include <optional>

namespace net
{

// All as it lies in the file: a header, the categories, the resources, then the resources' content.
#pragma pack(push, 1)
struct QPXFileHeader
{
    std::uint16_t resource_definition;
    std::uint16_t format_version;
    std::uint8_t data_type;
    std::uint32_t categories_count;
    std::uint32_t resources_count;
};
struct QPXCategoryHeader
{
    std::uint32_t hash_name;
    std::uint16_t count; ///< of its files
};
struct QPXResourceHeader
{
    std::uint32_t hash_name;
    std::uint32_t offset; ///< behind the tables
    std::uint32_t length; ///< unpacked
};
#pragma pack(pop)

enum class QPXDataType : std::uint8_t
{
    TYPE_UNCOMPRESSED = 1,
    TYPE_COMPRESSED = 2, ///< each resource by itself, as gzip
};

inline constexpr std::uint16_t QpxResourceDefinition = 2020;
inline constexpr std::uint16_t QpxFormatVersion = 1000;

/// A packed resource file: many small resources by the hashes of their names. Its numbers are never trusted
/// before they have been compared with its size.
class QPXFile
{
public:
    explicit QPXFile(std::shared_ptr<const platform::IOpenedFile> content) : m_content(std::move(content)) {}

    persistence::Outcome ReadHeader();

    const QPXFileHeader& Header() const { return m_header; }
    std::uint64_t Size() const { return m_content->Size(); }
    static constexpr std::uint64_t CategoryTable = sizeof(QPXFileHeader);
    std::uint64_t ResourceTable() const
    {
        return CategoryTable + std::uint64_t(m_header.categories_count) * sizeof(QPXCategoryHeader);
    }
    std::uint64_t DataRegion() const
    {
        return ResourceTable() + std::uint64_t(m_header.resources_count) * sizeof(QPXResourceHeader);
    }

    /// Calls until one answers true. False when the table can't be read.
    template <class Call>
    bool ForEachCategory(Call call) const
    {
        return ForEach<QPXCategoryHeader>(CategoryTable, m_header.categories_count, call);
    }
    template <class Call>
    bool ForEachResource(Call call) const
    {
        return ForEach<QPXResourceHeader>(ResourceTable(), m_header.resources_count, call);
    }

    /// The first one with this hash.
    std::optional<QPXResourceHeader> FindResource(std::uint32_t hash) const;
    /// Holds fewer bytes than the resource has when it is damaged.
    platform::Bytes Extract(const QPXResourceHeader& resource) const;

private:
    template <class Entry, class Call>
    bool ForEach(std::uint64_t place, std::uint64_t count, Call call) const
    {
        constexpr std::size_t BlockSize = 1020;
        std::array<Entry, BlockSize / sizeof(Entry)> block;
        while (count > 0)
        {
            const auto entries = std::span(block).first(std::min<std::uint64_t>(count, block.size()));
            const std::span bytes(reinterpret_cast<std::uint8_t*>(entries.data()), entries.size_bytes());
            if (!m_content->ReadAt(place, bytes)) return false;
            for (const Entry& entry : entries)
                if (call(entry)) return true;
            place += entries.size_bytes();
            count -= entries.size();
        }
        return true;
    }
    platform::Bytes Inflate(std::uint64_t place, std::size_t length) const;

    std::shared_ptr<const platform::IOpenedFile> m_content;
    QPXFileHeader m_header{};
};

} // namespace net
