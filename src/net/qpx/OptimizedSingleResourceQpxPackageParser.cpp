/*
 * Reads one resource by hash, straight from a package's tables. The overload for a path opens the
 * file and the one for bytes wraps them; both end in the overload for an opened file, which does
 * the checks and the reading. Each overload empties the result first, so a failure never leaves an
 * earlier resource in it.
 */
#include "net/qpx/OptimizedSingleResourceQpxPackageParser.h"

#include "platform/files/IFiles.h"

#include <fmt/format.h>

namespace net
{

using persistence::Outcome;

Outcome OptimizedSingleResourceQpxPackageParser::TryGetBytes(
    const std::filesystem::path& package, std::uint32_t hash, platform::Bytes& bytes)
{
    bytes.clear();
    if (package.empty()) return Outcome::Failed("provided package name is null or empty");
    return TryGetBytes(platform::CurrentFiles()->Open(package), hash, bytes);
}

Outcome OptimizedSingleResourceQpxPackageParser::TryGetBytes(
    platform::BytesView package, std::uint32_t hash, platform::Bytes& bytes)
{
    bytes.clear();
    if (package.empty()) return Outcome::Failed("provided bytes are null or empty");
    return TryGetBytes(std::make_shared<platform::BytesAsFile>(package), hash, bytes);
}

Outcome OptimizedSingleResourceQpxPackageParser::TryGetBytes(
    std::shared_ptr<const platform::IOpenedFile> package, std::uint32_t hash, platform::Bytes& bytes)
{
    bytes.clear();
    if (!package) return Outcome::Failed("provided/created stream is null");

    QPXFile file(std::move(package));
    if (const Outcome header = file.ReadHeader(); !header) return header;
    // Both table ends follow from counts in the header, so they are compared with the size before
    // FindResource reads there. They are 64-bit sums, which the largest 32-bit counts can't
    // overflow.
    if (file.ResourceTable() > file.Size())
        return Outcome::Failed("provided stream is too small to contain declared categories count");
    if (file.DataRegion() > file.Size())
        return Outcome::Failed("provided stream is too small to contain declared resources count");

    const auto resource = file.FindResource(hash);
    if (!resource) return Outcome::Failed(fmt::format("cant find resource with hash: {}", hash));
    if (file.DataRegion() + resource->offset >= file.Size())
        return Outcome::Failed("provided stream is too small to contain declared resource");

    platform::Bytes content = file.Extract(*resource);
    // A copy, because the field lies in a packed struct and fmt::format takes its arguments by
    // reference.
    const std::uint32_t length = resource->length;
    // Extract reports damage only by returning fewer bytes. Content of 4 bytes under a stated
    // length of 5 ends here.
    if (content.size() != length)
        return Outcome::Failed(
            fmt::format("read bytes count not equals to required for resource. read: {}, req: {}",
                content.size(), length));
    bytes = std::move(content);
    return {};
}

} // namespace net
