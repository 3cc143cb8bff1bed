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

struct QpxPackageCheck final : net::CategorizedSimpleQpxPackageParser
{
    bool IsWhole(const platform::Bytes& package)
    {
        return Initialize(package) && AreChecksumsRight(package) &&
               std::ranges::all_of(AllResources(), [this](const net::QPXResourceHeader& resource)
                   { return ResourceBytes(std::uint32_t(resource.hash_name)).has_value(); });
    }

private:
    /// Who reads a single resource stops before its checksum.
    static bool AreChecksumsRight(const platform::Bytes& package)
    {
        net::QPXFile file(std::make_shared<platform::BytesAsFile>(package));
        if (!file.ReadHeader()) return false;
        if (file.Header().data_type != std::uint8_t(net::QPXDataType::TYPE_COMPRESSED)) return true;

        platform::Bytes unpacked;
        const auto content = platform::BytesView(package).subspan(std::size_t(file.DataRegion()));
        return bool(core::GZipUtils::DecompressFile(content, unpacked));
    }
};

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
            const bool isWhole =
                !files->Read(path, package) &&
                (content == Content::Bundle ? IsWholeBundle(package) : QpxPackageCheck().IsWhole(package));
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
