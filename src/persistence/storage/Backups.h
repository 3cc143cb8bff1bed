#pragma once

#include "engine/DateTime.h"
#include "platform/files/IFiles.h"

#include <optional>
#include <string>
#include <vector>

namespace persistence
{

/// Where a stored file would lie. What lies there are its numbered copies.
struct PathData
{
    std::string FullPath;
    std::string PathToDirectory;
    std::string FileName;

    /// None when the path can't be split into folder and name.
    static std::optional<PathData> TryCreate(const std::string& fullPath);
};

/// The copies of one stored file as they lay on the disk when this was made. Each write takes the next
/// number, and when it is safe the oldest copy goes: one of the numbers 0 to `saveFilesCount` is always
/// missing, and the ring begins behind it. When none is missing, the program ended before the oldest copy was
/// gone.
class Backups
{
public:
    struct Copy
    {
        int Id;
        std::string Path;
        engine::DateTime WriteTime;
    };

    Backups() = default;
    /// Of a path that can't be used.
    explicit Backups(std::string fullPath) : m_path{std::move(fullPath), {}, {}} {}
    Backups(const PathData& path, int saveFilesCount, const platform::IFiles& files);

    /// The oldest first.
    const std::vector<Copy>& Copies() const { return m_copies; }
    const std::string& FullPath() const { return m_path.FullPath; }
    /// Files that look like copies but have no number.
    const std::vector<std::string>& IncorrectlyNamed() const { return m_incorrectlyNamed; }

    /// Takes the oldest copies out, until there are no more than belong there or one more.
    std::vector<std::string> TakeSurplus();
    /// Where the next copy goes. Only after an interrupted write does it take the place of the oldest.
    std::string GetWritePath() const;
    bool IsComplete() const { return m_isComplete; }
    /// Later than that of any other copy, also on a disk that counts in steps of two seconds.
    engine::DateTime GetWriteTime(engine::DateTime now) const;
    /// Which copies go when the next one is safe.
    std::vector<std::string> GetOutdatedByWrite() const;

    static std::string GetBackupPath(const PathData& path, int id);

private:
    void Sort();
    int GetNextWriteIndex() const;

    PathData m_path;
    int m_saveFilesCount = 0;
    std::vector<Copy> m_copies;
    std::vector<std::string> m_incorrectlyNamed;
    bool m_isContinuous = true;
    bool m_isComplete = false;
};

} // namespace persistence
