#pragma once

#include "net/qpx/QpxContent.h"
#include "net/qpx/QpxPackageParsers.h"

namespace net
{

/// The reader that the modules use. Packages without resources are fine for it, too.
class QPXPackageParser final : public CategorizedSimpleQpxPackageParser
{
public:
    // For tools: write the resources as files into a folder, and stop at the first that can't be.
    /// By their paths in the package's own list of files.
    persistence::Outcome UnpackByContentFile(const std::filesystem::path& folder) const;
    /// Named by their hashes.
    persistence::Outcome UnpackByHashes(const std::filesystem::path& folder) const;

private:
    bool HasRoom(const QPXFile& file) const override;
    std::optional<QpxContentData> FindContent() const;
};

} // namespace net
