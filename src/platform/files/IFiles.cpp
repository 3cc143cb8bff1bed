#include "platform/files/IFiles.h"

#include "engine/Host.h"
#include "platform/files/DeviceFiles.h"

namespace platform
{

namespace
{

struct FilesInUse
{
    std::shared_ptr<IFiles> Files = std::make_shared<DeviceFiles>();
};

} // namespace

std::shared_ptr<IFiles> CurrentFiles()
{
    return engine::Host::Current().State<FilesInUse>().Files;
}

void SetFiles(std::shared_ptr<IFiles> files)
{
    engine::Host::Current().State<FilesInUse>().Files = std::move(files);
}

std::error_code MakeFolders(IFiles& files, const IFiles::Path& folder)
{
    if (files.IsFolder(folder)) return {};
    const auto parent = folder.parent_path();
    if (parent == folder) return std::make_error_code(std::errc::no_such_file_or_directory);

    if (const auto error = MakeFolders(files, parent)) return error;
    if (const auto error = files.MakeFolder(folder)) return error;
    return files.FlushFolder(parent);
}

std::error_code RemoveAll(IFiles& files, const IFiles::Path& folder)
{
    std::error_code first;
    const auto note = [&](std::error_code error)
    {
        if (!first) first = error;
    };
    for (const std::string& name : files.ListFolders(folder))
        note(RemoveAll(files, folder / name));
    for (const std::string& name : files.List(folder))
        note(files.Remove(folder / name));
    note(files.RemoveFolder(folder));
    return first;
}

std::error_code ReplaceFile(IFiles& files, const IFiles::Path& path, BytesView content)
{
    const auto beside = PathBeside(path);
    auto error = files.Write(beside, content);
    if (!error) error = files.Flush(beside);
    if (!error) error = files.Rename(beside, path);
    if (!error) return files.FlushFolder(path.parent_path());

    files.Remove(beside);
    return error;
}

std::error_code ReplaceFileQuickly(IFiles& files, const IFiles::Path& path, BytesView content)
{
    const auto beside = PathBeside(path);
    auto error = files.Write(beside, content);
    if (!error) error = files.Rename(beside, path);
    if (error) files.Remove(beside);
    return error;
}

IFiles::Path PathBeside(const IFiles::Path& path)
{
    auto beside = path;
    beside += EndingBeside;
    return beside;
}

} // namespace platform
