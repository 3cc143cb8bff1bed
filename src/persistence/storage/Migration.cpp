#include "persistence/storage/Migration.h"

#include "engine/EnumNames.h"

namespace persistence
{

bool MigrationInfo::IsValid() const
{
    return !TargetFileName.empty() && TargetDirectory.starts_with('/') && !FullPathsFromEarlyToLate.empty();
}

Migration::Migration(int saveFilesCount, std::shared_ptr<AnalyticEvents> analytic)
    : m_saveFilesCount(saveFilesCount), m_analytic(std::move(analytic)), m_files(platform::CurrentFiles())
{
}

bool Migration::TryMigrate(const MigrationInfo& info)
{
    const auto fail = [&](MigrationFailureReason reason, const std::string& error = {})
    {
        m_analytic->SendMigrationFailure(engine::NameOf(reason), info.FullPathsFromEarlyToLate,
            info.TargetFileName, info.TargetDirectory, error);
        return false;
    };
    if (!info.IsValid()) return fail(MigrationFailureReason::InvalidMigrationInfo);

    const std::span paths = info.FullPathsFromEarlyToLate;
    const auto kept = paths.last(std::min(paths.size(), std::size_t(m_saveFilesCount)));
    const PathData target{{}, info.TargetDirectory, info.TargetFileName};
    for (std::size_t i = 0; i < kept.size(); ++i)
        if (m_files->IsFile(Backups::GetBackupPath(target, int(i))))
            return fail(MigrationFailureReason::DataAlreadyExistsOnDisk);

    if (const auto error = MoveFiles(target, kept))
        return fail(MigrationFailureReason::Undefined, error.message());
    for (const std::string& path : paths.first(paths.size() - kept.size()))
        if (const auto error = m_files->Remove(path))
            return fail(MigrationFailureReason::Undefined, error.message());
    return true;
}

std::error_code Migration::MoveFiles(const PathData& target, std::span<const std::string> paths)
{
    if (const auto error = platform::MakeFolders(*m_files, target.PathToDirectory)) return error;
    for (std::size_t i = 0; i < paths.size(); ++i)
        if (const auto error = m_files->Rename(paths[i], Backups::GetBackupPath(target, int(i))))
            return error;
    return m_files->FlushFolder(target.PathToDirectory);
}

} // namespace persistence
