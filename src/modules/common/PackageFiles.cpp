#include "modules/common/PackageFiles.h"

#include "core/ApplicationUtils.h"
#include "core/GZipUtils.h"
#include "core/bundles/BundleContent.h"
#include "net/qpx/QPXPackageParser.h"
#include "platform/WorkQueues.h"

#include <fmt/format.h>

namespace modules::common
{

namespace
{

/// Who reads a single resource stops before its checksum.
bool AreChecksumsRight(const net::QPXFile& file, platform::BytesView package)
{
    if (file.Header().data_type != std::uint8_t(net::QPXDataType::TYPE_COMPRESSED)) return true;

    platform::Bytes unpacked;
    return bool(core::GZipUtils::DecompressFile(package.subspan(std::size_t(file.DataRegion())), unpacked));
}

bool IsWholeQpx(const platform::Bytes& package)
{
    if (!net::CategorizedSimpleQpxPackageParser().Initialize(package)) return false;
    net::QPXFile file(std::make_shared<platform::BytesAsFile>(platform::BytesView(package)));
    if (!file.ReadHeader() || !AreChecksumsRight(file, package)) return false;

    // Any number of resources may claim the same bytes: to read them all would take for ever.
    std::uint64_t room = std::max(package.size(), core::GZipUtils::MaxUnpackedSize);
    bool isWhole = true;
    file.ForEachResource(
        [&](const net::QPXResourceHeader& resource)
        {
            isWhole = resource.length <= room && file.Extract(resource).size() == resource.length;
            room -= resource.length;
            return !isWhole;
        });
    return isWhole;
}

bool IsWholeBundle(platform::BytesView package)
{
    try
    {
        core::BundleContent::Read(package);
        return true;
    }
    catch (const std::exception&)
    {
        return false;
    }
}

} // namespace

PackageFiles::PackageFiles(const std::string& moduleFolder)
    : m_files(platform::CurrentFiles()), m_folder(core::ApplicationUtils::OpsResources() / moduleFolder)
{
}

std::vector<std::string> PackageFiles::List() const
{
    std::vector<std::string> names = m_files->List(m_folder);
    for (const std::string& folder : m_files->ListFolders(m_folder))
        for (const std::string& name : m_files->List(m_folder / folder))
            names.push_back(fmt::format("{}/{}", folder, name));
    return names;
}

std::string PackageFiles::NameOfVersion(const std::string& name, const std::string& version)
{
    std::string ending = version;
    std::ranges::replace_if(
        ending, [](char letter) { return letter == ':' || letter == '/' || letter == '\\' || letter == 0; },
        '_');
    return name + '_' + ending;
}

void PackageFiles::Check(
    const std::string& name, Content content, std::function<void(bool isWhole)> onDone) const
{
    platform::WorkQueues::Current().Run(GetPath(name),
        [files = m_files, path = GetPath(name), content, onDone = std::move(onDone)]
        {
            platform::Bytes package;
            const bool isWhole = !files->Read(path, package) &&
                                 (content == Content::Bundle ? IsWholeBundle(package) : IsWholeQpx(package));
            return [onDone, isWhole] { onDone(isWhole); };
        });
}

std::error_code PackageFiles::Write(const std::string& name, platform::BytesView content) const
{
    const auto path = GetPath(name);
    const std::error_code error = platform::MakeFolders(*m_files, path.parent_path());
    return error ? error : platform::ReplaceFileQuickly(*m_files, path, content);
}

} // namespace modules::common
