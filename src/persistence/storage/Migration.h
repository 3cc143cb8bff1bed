#pragma once

#include "persistence/storage/AnalyticEvents.h"

namespace persistence
{

struct MigrationInfo
{
    std::string TargetFileName;
    std::string TargetDirectory;
    std::vector<std::string> FullPathsFromEarlyToLate;

    bool IsValid() const;
};

/// Reported by their names.
enum class MigrationFailureReason
{
    Undefined,
    InvalidMigrationInfo,
    DataAlreadyExistsOnDisk,
};

/// Makes files that were stored by other means the copies of a stored file.
class Migration
{
public:
    Migration(int saveFilesCount, std::shared_ptr<AnalyticEvents> analytic);

    /// Moves the latest files, as many as there may be copies, and deletes the earlier ones. False when any
    /// of this failed; what has been moved by then stays moved.
    bool TryMigrate(const MigrationInfo& info);

private:
    std::error_code MoveFiles(const PathData& target, std::span<const std::string> paths);

    int m_saveFilesCount;
    std::shared_ptr<AnalyticEvents> m_analytic;
    std::shared_ptr<platform::IFiles> m_files;
};

} // namespace persistence
