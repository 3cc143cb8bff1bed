/*
 * Reads files directly but writes and removes them through work queues, with the full path as the
 * key. Reads go through Settled, which first waits for the work on that path, so a reader sees the
 * last save or removal. Both kinds of change meet in Change, which also decides whether a failure
 * is passed on.
 */
#include "modules/events_core/EventFiles.h"

#include "core/ApplicationUtils.h"
#include "platform/WorkQueues.h"

namespace modules::events_core
{

EventFiles::EventFiles(std::filesystem::path folder)
    : m_files(platform::CurrentFiles()), m_folder(std::move(folder))
{
}

std::filesystem::path EventFiles::Settled(const std::string& name) const
{
    const std::filesystem::path path = m_folder / name;
    platform::WorkQueues::Current().Wait(path);
    return path;
}

bool EventFiles::IsFileExists(const std::string& name) const
{
    return m_files->IsFile(Settled(name));
}

persistence::Outcome EventFiles::TryGetFileBytes(const std::string& name, platform::Bytes& bytes) const
{
    const std::error_code error = m_files->Read(Settled(name), bytes);
    return error ? persistence::Outcome::Failed(error.message()) : persistence::Outcome();
}

void EventFiles::SaveFile(const std::string& name, platform::Bytes bytes, OnFailed onFailed)
{
    const auto replace = [path = m_folder / name, bytes = std::move(bytes)](platform::IFiles& files)
    {
        // A first save may come before the folder exists. If the folder can't be made, its error
        // is returned and the file isn't touched.
        const std::error_code error = platform::MakeFolders(files, path.parent_path());
        return error ? error : platform::ReplaceFile(files, path, bytes);
    };
    Change(name, replace, std::move(onFailed));
}

void EventFiles::RemoveFile(const std::string& name, OnFailed onFailed)
{
    Change(
        name, [path = m_folder / name](platform::IFiles& files) { return files.Remove(path); },
        std::move(onFailed));
}

void EventFiles::Change(
    const std::string& name, std::function<std::error_code(platform::IFiles&)> change, OnFailed onFailed)
{
    // The job holds its own share of the files object and its own copy of the path, so it doesn't
    // depend on this EventFiles still being there.
    platform::WorkQueues::Current().Run(m_folder / name,
        [files = m_files, change = std::move(change),
            onFailed = std::move(onFailed)]() -> platform::WorkQueues::Result
        {
            const std::error_code error = change(*files);
            if (!error || !onFailed) return {};
            // The job doesn't call onFailed itself: it hands the call back to the queue as its
            // result.
            return [error, onFailed] { onFailed(error.message()); };
        });
}

CommonEventBinaryFilesProvider::CommonEventBinaryFilesProvider(const std::string& moduleDirectory)
    : Syncable(core::ApplicationUtils::OpsSaveDirectory() / moduleDirectory),
      Downloadable(core::ApplicationUtils::OpsResources() / moduleDirectory)
{
}

} // namespace modules::events_core
