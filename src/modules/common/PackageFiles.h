#pragma once

#include "platform/files/IFiles.h"

#include <functional>

namespace modules::common
{

/// The files of a module's packages, in a folder of their own. Names are paths below it; what stands in them
/// is the module's to choose, but a version may be any text.
///
/// A new version comes in beside the one in use, under `NameOfVersion`: `WebRequest::SaveTo` puts it there.
/// It is looked at, and may wait, before it takes the other one's place. That is one change to the disk, so
/// the old or the new one is there whenever the program ends. The module's record tells which versions there
/// are; one that it hasn't heard of yet is fetched once more.
class PackageFiles
{
public:
    /// Below the folder for what can be fetched again.
    explicit PackageFiles(const std::string& moduleFolder);

    std::filesystem::path GetPath(const std::string& name) const { return m_folder / name; }
    bool IsFile(const std::string& name) const { return m_files->IsFile(GetPath(name)); }

    /// Of all files there.
    std::vector<std::string> List() const;

    static std::string NameOfVersion(const std::string& name, const std::string& version);

    enum class Content
    {
        Qpx,
        Bundle,
    };
    /// Whether it is a whole package, and no error page: all of it is read, beside the main thread.
    void Check(const std::string& name, Content content, std::function<void(bool isWhole)> onDone) const;

    /// For who has the content in memory.
    std::error_code Write(const std::string& name, platform::BytesView content) const;
    std::error_code PutInUse(const std::string& nameOfVersion, const std::string& name) const
    {
        const std::error_code error = platform::MakeFolders(*m_files, GetPath(name).parent_path());
        return error ? error : m_files->Rename(GetPath(nameOfVersion), GetPath(name));
    }
    std::error_code Remove(const std::string& name) const { return m_files->Remove(GetPath(name)); }

private:
    std::shared_ptr<platform::IFiles> m_files;
    std::filesystem::path m_folder;
};

} // namespace modules::common
