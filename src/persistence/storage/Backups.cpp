/*
 * Finds the numbered copies of one file in its folder, puts them in order of writing, and works
 * out from that order where the next copy goes and which ones it replaces. The constructor lists
 * and sorts once, so later changes on the disk aren't seen. TakeSurplus changes the list that the
 * other methods use, and so comes before them.
 */
#include "persistence/storage/Backups.h"

#include "persistence/ParseValue.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

namespace persistence
{

namespace
{

constexpr std::string_view BackupMark = "_back";
constexpr double CoarseTimeStep = 2;

} // namespace

std::optional<PathData> PathData::TryCreate(const std::string& fullPath)
{
    const auto slash = fullPath.rfind('/');
    if (slash == fullPath.npos || slash + 1 == fullPath.size() || fullPath.find('\0') != fullPath.npos)
        return {};

    // For a file in the root the slash is at 0, and the folder must still be "/": "/Data" gives
    // "/" and "Data".
    return PathData{
        fullPath, fullPath.substr(0, std::max<std::size_t>(slash, 1)), fullPath.substr(slash + 1)};
}

Backups::Backups(const PathData& path, int saveFilesCount, const platform::IFiles& files)
    : m_path(path), m_saveFilesCount(saveFilesCount)
{
    const std::string start = fmt::format("{}{}", path.FileName, BackupMark);
    std::map<int, std::string> found;
    for (const std::string& name : files.List(path.PathToDirectory))
    {
        if (name.size() != start.size() + 2 || !name.starts_with(start)) continue;

        const std::string copy = platform::IFiles::Path(path.PathToDirectory) / name;
        if (const auto id = ParseValue<int>(name.substr(start.size())))
            found[*id] = copy;
        else
            m_incorrectlyNamed.push_back(copy);
    }
    // The map yields ascending numbers, which Sort needs to find the gap.
    for (const auto& [id, copy] : found)
        m_copies.push_back({id, copy, files.WriteTime(copy)});
    Sort();
}

/// From ascending numbers to the order of writing.
void Backups::Sort()
{
    if (m_copies.empty()) return;

    const auto count = int(m_copies.size());
    m_isContinuous = m_copies.back().Id == m_copies.front().Id + count - 1;
    m_isComplete = m_isContinuous && m_copies.front().Id == 0 && count == m_saveFilesCount + 1;
    // Right for numbers without a gap: 01 02 03 stay as they are. With a gap the newest stands
    // just before it: in 00 02 03 that is 00, and the order becomes 02 03 00. A complete ring has
    // no gap, so the time decides, and the higher number when times are equal.
    auto newest = m_copies.end() - 1;
    if (m_isComplete)
        newest = std::ranges::max_element(
            m_copies, {}, [](const Copy& copy) { return std::pair(copy.WriteTime, copy.Id); });
    else if (!m_isContinuous)
        newest = std::ranges::adjacent_find(
            m_copies, [](const Copy& one, const Copy& next) { return next.Id != one.Id + 1; });
    std::ranges::rotate(m_copies, newest + 1);
}

std::vector<std::string> Backups::TakeSurplus()
{
    std::vector<std::string> surplus;
    // The one copy too many in a complete ring isn't surplus: the next write takes its place.
    if (m_isComplete) return surplus;

    while (int(m_copies.size()) > m_saveFilesCount)
    {
        surplus.push_back(m_copies.front().Path);
        m_copies.erase(m_copies.begin());
    }
    return surplus;
}

int Backups::GetNextWriteIndex() const
{
    if (m_copies.empty()) return 0;

    const auto count = int(m_copies.size());
    const int limit = count < m_saveFilesCount && !m_isContinuous ? count : m_saveFilesCount;
    // After 01 02 03 with three to keep, 4 is beyond the limit and the ring starts again at 0.
    const int next = m_copies.back().Id + 1;
    return next > limit ? 0 : next;
}

std::string Backups::GetWritePath() const
{
    return GetBackupPath(m_path, GetNextWriteIndex());
}

engine::DateTime Backups::GetWriteTime(engine::DateTime now) const
{
    for (const Copy& copy : m_copies)
        now = std::max(now, copy.WriteTime.AddSeconds(CoarseTimeStep));
    return now;
}

std::vector<std::string> Backups::GetOutdatedByWrite() const
{
    const std::string written = GetWritePath();
    std::vector<std::string> outdated;
    // In a complete ring the new copy overwrites the oldest, which must not be deleted afterwards
    // as outdated.
    for (const Copy& copy : m_copies)
        if (copy.Path != written) outdated.push_back(copy.Path);
    // The new copy is one of those to keep, hence one less. In the ring 01 02 03 00 with three to
    // keep, 01 is overwritten, two of 02 03 00 stay, and 02 goes. The count has to be at least 1,
    // as the difference becomes unsigned.
    const std::size_t kept = std::min(outdated.size(), std::size_t(m_saveFilesCount - 1));
    outdated.resize(outdated.size() - kept);
    return outdated;
}

std::string Backups::GetBackupPath(const PathData& path, int id)
{
    // Two digits are what the constructor looks for; a copy numbered 100 would not be found again.
    return platform::IFiles::Path(path.PathToDirectory) /
           fmt::format("{}{}{:02}", path.FileName, BackupMark, id);
}

} // namespace persistence
