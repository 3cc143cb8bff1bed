/*
 * Builds a package in memory: the header, the category table, the resource table, then the
 * contents. The table entries go straight into the package while the contents gather in a buffer
 * of their own, which is appended once the last entry is known. After a failure the package holds
 * only the parts written so far and must not be used.
 */
#include "net/qpx/PackQpx.h"

#include "core/GZipUtils.h"
#include "net/SafePath.h"
#include "net/qpx/HashValue.h"
#include "net/qpx/QPXFile.h"

#include <fmt/format.h>

#include <map>

namespace net
{

namespace
{

using persistence::Outcome;

// Copies the struct's memory as it is. This fits the file only because the header structs are
// packed: 13, 6 and 12 bytes without gaps.
template <class Part>
void AppendToPackage(platform::Bytes& package, const Part& part)
{
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(&part);
    package.insert(package.end(), bytes, bytes + sizeof(part));
}

} // namespace

Outcome PackQpx(const platform::IFiles& files, const std::filesystem::path& folder,
    const QpxContentData& content, platform::Bytes& package)
{
    const auto type = content.compress ? QPXDataType::TYPE_COMPRESSED : QPXDataType::TYPE_UNCOMPRESSED;
    package.clear();
    AppendToPackage(
        package, QPXFileHeader{QpxResourceDefinition, QpxFormatVersion, std::uint8_t(type),
                     std::uint32_t(content.categories.size()), std::uint32_t(content.resources.size())});
    for (const QpxContentCategory& category : content.categories)
        AppendToPackage(
            package, QPXCategoryHeader{HashValue::Hash(category.category), std::uint16_t(category.count)});

    platform::Bytes data;
    // Paths by hash, so two different names with an equal hash are refused as well. The views
    // point into the content's resources, which outlive the map.
    std::map<std::uint32_t, std::string_view> packed;
    for (const QpxContentResource& resource : content.resources)
    {
        const std::string_view path = resource.path;
        if (!path.starts_with('/') || !IsSafePath(path.substr(1)))
            return Outcome::Failed(fmt::format("{} is no path in the package", path));
        const std::uint32_t hash = HashValue::Hash(resource.name);
        if (const auto [other, isNew] = packed.emplace(hash, path); !isNew)
            return Outcome::Failed(fmt::format(
                "{} and {} would have the same name: one could never be read", other->second, path));

        platform::Bytes file;
        if (const auto error = files.Read(folder / path.substr(1), file))
            return Outcome::Failed(fmt::format("{}: {}", path, error.message()));
        // Must come before the contents are added and before the file is moved from: the data's
        // size is still this resource's offset, and the file's size its unpacked length.
        // Uncompressed files of 50,000 and 4 bytes get the offsets 0 and 50,000.
        AppendToPackage(
            package, QPXResourceHeader{hash, std::uint32_t(data.size()), std::uint32_t(file.size())});
        const platform::Bytes stored = content.compress ? core::GZipUtils::Compress(file) : std::move(file);
        data.insert(data.end(), stored.begin(), stored.end());
        // Checked after each resource, so the next offset is sure to fit into its 32 bits.
        if (data.size() > std::numeric_limits<std::uint32_t>::max())
            return Outcome::Failed("The package is too large");
    }
    package.insert(package.end(), data.begin(), data.end());
    return {};
}

} // namespace net
