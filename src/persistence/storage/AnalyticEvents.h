/*
 * Offers one call for each kind of storage trouble or recovery, to be made by the code that reads
 * and writes. State kept between the calls holds back repeated reports, so one object has to serve
 * the storage for its whole life. Paths are meant to leave it relative to the data folder.
 */
#pragma once

#include "native_bridge/IConfigController.h"
#include "persistence/storage/StorageResults.h"

namespace persistence
{

/// Reports what went wrong in the storage, and what could be restored. Main thread only.
class AnalyticEvents
{
public:
    /// The folder's own path is never sent.
    AnalyticEvents(const native_bridge::IConfigController& config, std::string persistentDataPath)
        : m_config(config), m_persistentDataPath(std::move(persistentDataPath))
    {
    }

    void SendReadFailure(const ReadResult& result);
    void SendBackupSuccessfullyRestored(const ReadResult& mainResult);
    void SendBackupRestoreFailure(const ReadResult& result);
    void SendAllBackupsRestoreFailure(const std::string& fullPath);
    void SendDeserializationFailure(const std::string& fullPath);
    // The error comes first and the path second. Both are strings, so the compiler won't notice
    // when they are swapped.
    void SendDeleteFailure(const std::string& error, const std::string& fullPath);
    void SendWriteFailure(const WriteResult& result, const std::string& fullPath);
    void SendIncorrectBackupNamingError(const std::vector<std::string>& paths);
    void SendMigrationFailure(std::string_view reason, const std::vector<std::string>& paths,
        const std::string& fileName, const std::string& directory, const std::string& error);
    void SendIncorrectPathOnDataWrapperCreation(const std::string& directory, const std::string& fileName,
        std::string_view wrapper, const std::string& error);
    void SendUnexpectedTaskException(const std::string& error);

private:
    void Send(std::string_view reason, const std::optional<std::string>& source,
        const std::optional<std::string>& message);
    std::string RelativePath(const std::string& fullPath) const;
    std::string RelativePaths(const std::vector<std::string>& paths) const;
    std::string ValidateMessage(std::string message);
    bool IsLengthLimitEnabled();

    // Held by reference, so the configuration has to outlive this object.
    const native_bridge::IConfigController& m_config;
    std::string m_persistentDataPath;
    std::optional<bool> m_isLengthLimited; ///< none until the configuration has come
    bool m_wasOutOfSpaceSent = false;
    // Counts over the object's whole life, not for each path: of 30 such reports in the test, 20
    // go out.
    int m_namingReportCount = 0;
};

} // namespace persistence
