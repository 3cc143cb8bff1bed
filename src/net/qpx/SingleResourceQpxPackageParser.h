#pragma once

#include "net/qpx/HashValue.h"
#include "net/qpx/QPXFile.h"

#include <filesystem>
#include <optional>
#include <string>

namespace net
{

/// Holds one resource of a package, which is closed again when it has been read.
class SingleResourceQpxPackageParser
{
public:
    /// By the hash of its name. False when the package or the resource is damaged or empty; a whole package
    /// that lacks the resource is fine.
    bool Initialize(const std::filesystem::path& package, std::uint32_t hash);
    bool Initialize(platform::BytesView package, std::uint32_t hash);
    template <class Package>
    bool Initialize(const Package& package, std::string_view name)
    {
        return Initialize(package, HashValue::Hash(name));
    }

    const std::optional<platform::Bytes>& TryGetResourceBytes() const { return m_resource; }
    std::optional<std::string> TryGetResourceString() const;

private:
    bool Initialize(std::shared_ptr<const platform::IOpenedFile> package, std::uint32_t hash);

    std::optional<platform::Bytes> m_resource;
};

} // namespace net
