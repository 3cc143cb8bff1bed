#include "persistence/storage/JointWriter.h"

#include "persistence/storage/JointPlan.h"

namespace persistence
{

JointWriter::JointWriter(
    int saveFilesCount, std::shared_ptr<platform::IFiles> files, std::shared_ptr<DataWriter> writer)
    : m_saveFilesCount(saveFilesCount), m_files(std::move(files)), m_writer(std::move(writer))
{
}

std::string JointWriter::PlanPath(const std::string& folder)
{
    return platform::IFiles::Path(folder) / "written_together";
}

WriteReport JointWriter::Write(const std::vector<StoredFile>& files)
{
    const std::string folder = std::filesystem::path(files.front().FullPath).parent_path();
    WriteReport report = Finish(folder);
    if (!report.Result.IsSuccess()) return report;

    JointPlan plan;
    std::size_t size = 0;
    for (const StoredFile& file : files)
    {
        const auto path = PathData::TryCreate(file.FullPath);
        if (!path || file.Data.empty())
        {
            const auto reason = path ? WriteFailureReason::DataIsEmpty : WriteFailureReason::IncorrectPath;
            report.Result = m_writer->Fail(reason, file.Data.size());
            return report;
        }
        if (folder != path->PathToDirectory)
            throw std::logic_error("Files that are written as one lie in one folder");

        size += file.Data.size();
        plan.Files.push_back({path->FileName, NewestTicks(*path), file.Data});
    }

    platform::Bytes bytes;
    if (const auto outcome = SerializeContainer(plan, bytes); !outcome)
    {
        report.Result = {WriteFailureReason::Undefined, outcome.Error(), size};
        return report;
    }
    auto error = platform::MakeFolders(*m_files, folder);
    if (!error) error = platform::ReplaceFile(*m_files, PlanPath(folder), bytes);
    if (error)
    {
        m_files->Remove(PlanPath(folder));
        report.Result = m_writer->Fail(error, size);
        return report;
    }

    report = Finish(folder);
    report.Result = {};
    return report;
}

WriteReport JointWriter::Finish(const std::string& folder)
{
    WriteReport report;
    if (!m_files->IsFile(PlanPath(folder))) return report;

    platform::Bytes bytes;
    if (const auto error = m_files->Read(PlanPath(folder), bytes))
    {
        report.Result = m_writer->Fail(error, 0);
        return report;
    }
    if (JointPlan plan; DeserializeContainer(bytes, plan))
        for (const PlannedFile& file : plan.Files)
        {
            const auto path = PathData::TryCreate(platform::IFiles::Path(folder) / file.FileName);
            const bool isDamaged = !path || path->PathToDirectory != folder || file.Data.empty();
            if (isDamaged || NewestTicks(*path) > file.Ticks) continue;

            report = m_writer->Write(path->FullPath, file.Data);
            if (!report.Result.IsSuccess()) return report;
        }
    m_files->Remove(PlanPath(folder));
    m_files->FlushFolder(folder);
    return report;
}

std::int64_t JointWriter::NewestTicks(const PathData& path) const
{
    const Backups backups(path, m_saveFilesCount, *m_files);
    return backups.Copies().empty() ? 0 : backups.Copies().back().WriteTime.Ticks();
}

} // namespace persistence
