/*
 * Decides which packages the modules' reader accepts, and writes a package's resources out as
 * files. UnpackByContentFile takes the paths from the list that FindContent finds, while
 * UnpackByHashes needs no list. Both pass each resource to WriteUnpacked and stop at the first
 * failure, leaving the files already written.
 */
#include "net/qpx/QPXPackageParser.h"

#include "net/SafePath.h"
#include "persistence/records/Json.h"

namespace net
{

namespace
{

using persistence::Outcome;

Outcome WriteUnpacked(
    const std::filesystem::path& file, const std::optional<platform::Bytes>& content, std::string_view name)
{
    if (!content) return Outcome::Failed(fmt::format("The resource {} can't be read", name));

    platform::IFiles& files = *platform::CurrentFiles();
    auto error = platform::MakeFolders(files, file.parent_path());
    if (!error) error = files.Write(file, *content);
    return error ? Outcome::Failed(fmt::format("{}: {}", file.string(), error.message())) : Outcome();
}

} // namespace

// Asks for more than one resource entry's space behind the categories, even when there are no
// resources: with empty tables, 12 bytes behind the header are too few and 13 are enough.
bool QPXPackageParser::HasRoom(const QPXFile& file) const
{
    return file.ResourceTable() + sizeof(QPXResourceHeader) < file.Size() && file.DataRegion() <= file.Size();
}

Outcome QPXPackageParser::UnpackByContentFile(const std::filesystem::path& folder) const
{
    const auto content = FindContent();
    if (!content) return Outcome::Failed("The package has no list of its files");

    for (const QpxContentResource& resource : content->resources)
    {
        const std::string_view path = resource.path;
        // The path comes from the package itself, so it is checked before it is joined to the
        // folder. Otherwise "/../x" would lead out of it.
        if (!path.starts_with('/') || !IsSafePath(path.substr(1)))
            return Outcome::Failed(fmt::format("invalid_value: {}", path));
        const auto written =
            WriteUnpacked(folder / path.substr(1), ResourceBytes(resource.name), resource.name);
        if (!written) return written;
    }
    return {};
}

Outcome QPXPackageParser::UnpackByHashes(const std::filesystem::path& folder) const
{
    for (const QPXResourceHeader& resource : AllResources())
    {
        const std::string name = std::to_string(resource.hash_name);
        const auto written = WriteUnpacked(folder / name, ResourceBytes(resource.hash_name), name);
        if (!written) return written;
    }
    return {};
}

// A resource under the usual name decides alone, even if it is no valid list. Only without one is
// each resource tried as JSON, and the first that names at least one file is taken.
std::optional<QpxContentData> QPXPackageParser::FindContent() const
{
    const auto read = [](const std::optional<std::string>& text)
    {
        // Holds an empty value from the start, since FromJson needs an object to fill.
        std::optional<QpxContentData> content(std::in_place);
        const bool isContent = text && persistence::FromJson(*text, *content) && !content->resources.empty();
        return isContent ? content : std::nullopt;
    };
    const std::uint32_t hash = HashValue::Hash(QpxContentData::ContentResource);
    if (ContainsHash(hash)) return read(ResourceString(hash));

    for (const QPXResourceHeader& resource : AllResources())
        if (auto content = read(ResourceString(resource.hash_name))) return content;
    return {};
}

} // namespace net
