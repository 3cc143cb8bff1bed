#include "net/qpx/SingleResourceQpxPackageParser.h"

#include "engine/Log.h"
#include "platform/files/IFiles.h"

#include <fmt/format.h>

namespace net
{

bool SingleResourceQpxPackageParser::Initialize(const std::filesystem::path& package, std::uint32_t hash)
{
    std::shared_ptr<const platform::IOpenedFile> file = platform::CurrentFiles()->Open(package);
    if (file) return Initialize(std::move(file), hash);
    engine::LogError(fmt::format("The package {} can't be opened", package.string()));
    return false;
}

bool SingleResourceQpxPackageParser::Initialize(platform::BytesView package, std::uint32_t hash)
{
    return Initialize(std::make_shared<platform::BytesAsFile>(package), hash);
}

bool SingleResourceQpxPackageParser::Initialize(
    std::shared_ptr<const platform::IOpenedFile> package, std::uint32_t hash)
{
    m_resource.reset();
    QPXFile file(std::move(package));
    if (!file.ReadHeader() || file.Header().resources_count == 0 || file.DataRegion() >= file.Size())
        return false;

    const auto resource = file.FindResource(hash);
    if (!resource) return true;
    platform::Bytes bytes = file.Extract(*resource);
    if (bytes.empty() || bytes.size() != resource->length) return false;
    m_resource = std::move(bytes);
    return true;
}

std::optional<std::string> SingleResourceQpxPackageParser::TryGetResourceString() const
{
    if (!m_resource) return {};
    return std::string(m_resource->begin(), m_resource->end());
}

} // namespace net
