#pragma once

#include "persistence/storage/DataWriter.h"

namespace persistence
{

struct StoredFile
{
    std::string FullPath;
    platform::Bytes Data;
};

/// Writes several files of one folder as one: whenever the program or the power ends, the next start finds
/// all of them old or all of them new. First a file beside them holds all new data, then each is written as
/// usual.
class JointWriter
{
public:
    JointWriter(
        int saveFilesCount, std::shared_ptr<platform::IFiles> files, std::shared_ptr<DataWriter> writer);

    /// A success from the moment when the data is safe, even if some file can only be written at the next
    /// start.
    WriteReport Write(const std::vector<StoredFile>& files);
    /// Writes what an earlier run left unfinished in a folder. Comes before anything there is read.
    WriteReport Finish(const std::string& folder);

    static std::string PlanPath(const std::string& folder);

private:
    /// Of the file's newest copy; 0 when it has none.
    std::int64_t NewestTicks(const PathData& path) const;

    int m_saveFilesCount;
    std::shared_ptr<platform::IFiles> m_files;
    std::shared_ptr<DataWriter> m_writer;
};

} // namespace persistence
