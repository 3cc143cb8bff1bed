#pragma once

#include "core/IJsonProvider.h"
#include "net/qpx/QpxContent.h"

#include <filesystem>

namespace net
{

/// Packs a folder of files into a package, with the packing program's help. For tools: it waits for the
/// program.
class QPXDataPacker
{
public:
    enum class ContentFile
    {
        Packed,
        Skipped, ///< it isn't one of the package's resources
    };

    explicit QPXDataPacker(
        const core::IJsonProvider& jsonProvider, ContentFile contentFile = ContentFile::Packed)
        : m_jsonProvider(jsonProvider), m_contentFile(contentFile)
    {
    }

    /// Writes the list of the folder's files into the folder.
    persistence::Outcome CreateQpxDataContentFileData(const std::filesystem::path& dataPath) const;
    /// The packer lies in a folder of its own. Its output tells what went wrong.
    persistence::Outcome PackData(const std::filesystem::path& packerPath,
        const std::filesystem::path& dataPath, const std::filesystem::path& outputPath) const;

private:
    void AddFolder(const std::filesystem::path& root, const std::filesystem::path& folder,
        QpxContentData& content) const;

    const core::IJsonProvider& m_jsonProvider;
    ContentFile m_contentFile;
};

} // namespace net
