#pragma once

#include "persistence/Outcome.h"
#include "platform/files/IFiles.h"

#include <functional>

namespace modules::events_core
{

/// The files in a folder. Each is replaced as a whole beside the main thread; whoever reads it waits for what
/// was written last.
class EventFiles
{
public:
    using OnFailed = std::function<void(const std::string& error)>;

    explicit EventFiles(std::filesystem::path folder);

    bool IsFileExists(const std::string& name) const;
    persistence::Outcome TryGetFileBytes(const std::string& name, platform::Bytes& bytes) const;
    void SaveFile(const std::string& name, platform::Bytes bytes, OnFailed onFailed = {});
    void RemoveFile(const std::string& name, OnFailed onFailed = {});

private:
    std::filesystem::path Settled(const std::string& name) const;
    void Change(
        const std::string& name, std::function<std::error_code(platform::IFiles&)> change, OnFailed onFailed);

    std::shared_ptr<platform::IFiles> m_files;
    std::filesystem::path m_folder;
};

/// The files of an event type, or of the core itself.
struct CommonEventBinaryFilesProvider
{
    explicit CommonEventBinaryFilesProvider(const std::string& moduleDirectory);

    EventFiles Syncable;     ///< the player's progress
    EventFiles Downloadable; ///< what can be fetched again
};

} // namespace modules::events_core
