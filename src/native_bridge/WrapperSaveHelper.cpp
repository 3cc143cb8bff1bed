/*
 * Keeps small values as numbered files in a folder for each key, and goes by their write times,
 * not their numbers, to tell which is newest. Saving picks a free number or the oldest file,
 * replaces it and stamps it later than all the others. Reading goes from the newest file back
 * until one has content. File errors end up as analytics events, and callers see just a missing
 * value or nothing at all.
 */
#include "native_bridge/WrapperSaveHelper.h"

#include "core/ApplicationUtils.h"
#include "core/VTime.h"
#include "core/extensions/BinaryDate.h"
#include "native_bridge/analytics/VellMontAnalytics.h"
#include "platform/files/IFiles.h"

#include <fmt/format.h>

namespace native_bridge
{

namespace
{

constexpr double CoarseFileTimeStep = 2; // of some disks, in seconds

using DateBytes = std::array<std::uint8_t, sizeof(std::int64_t)>;

struct WrapperFile
{
    std::filesystem::path Path;
    engine::DateTime Time;
};

// The object is the key when writing or deleting fails, and the file's name when reading does.
void ReportFile(
    HandledExceptionReason reason, const std::string& object, const std::optional<std::string>& message)
{
    VellMontAnalytics::WrappersException("WrapperSaveHelper", reason, object, message);
}

/// The newest first.
std::vector<WrapperFile> ListCopies(const std::string& key)
{
    const auto files = platform::CurrentFiles();
    const auto folder = WrapperSaveHelper::GetDirectory(key);
    std::vector<WrapperFile> copies;
    for (const std::string& name : files->List(folder))
        if (name.ends_with(".bytes")) copies.push_back({folder / name, files->WriteTime(folder / name)});
    // Files of equal time stay in the order of the listing, which says nothing about their age;
    // Save avoids such ties.
    std::ranges::stable_sort(copies, std::greater(), &WrapperFile::Time);
    return copies;
}

/// A free number, else that of the oldest copy.
std::filesystem::path ChooseFile(const std::string& key, int backupCount)
{
    const auto files = platform::CurrentFiles();
    const auto folder = WrapperSaveHelper::GetDirectory(key);
    // This start value is also the answer for a negative count, when the loop doesn't run. If
    // "0.bytes" is missing, its time doesn't matter, as that path is returned either way.
    WrapperFile oldest{folder / "0.bytes", files->WriteTime(folder / "0.bytes")};
    // The count is of older copies, so one more file is in use: with 1, these are "0.bytes" and
    // "1.bytes".
    for (int number = 0; number <= backupCount; ++number)
    {
        const auto path = folder / fmt::format("{}.bytes", number);
        if (!files->IsFile(path)) return path;
        if (const auto time = files->WriteTime(path); time < oldest.Time) oldest = {path, time};
    }
    return oldest.Path;
}

} // namespace

std::filesystem::path WrapperSaveHelper::GetDirectory(const std::string& key)
{
    return core::ApplicationUtils::SaveDirectory() / "com.vellmont.wrappers" / key;
}

void WrapperSaveHelper::Save(const std::string& key, platform::BytesView bytes) const
{
    if (bytes.empty()) return Delete(key);

    // Later than all others, also after the player has set the clock back.
    engine::DateTime time = core::VTime::UtcNow();
    // If the newest copy is of 12:00:05 and the clock says 12:00:00, the new one gets 12:00:07. A
    // smaller step could be rounded away on a coarse disk, and an old value might then be read as
    // the newest.
    if (const auto copies = ListCopies(key); !copies.empty())
        time = std::max(time, copies.front().Time.AddSeconds(CoarseFileTimeStep));

    const auto files = platform::CurrentFiles();
    const auto path = ChooseFile(key, m_backupCount);
    // Each step runs only if those before it succeeded, so there is one report at most.
    auto error = MakeFolders(*files, path.parent_path());
    if (!error) error = ReplaceFile(*files, path, bytes);
    if (!error) error = files->SetWriteTime(path, time);
    if (error) ReportFile(HandledExceptionReason::write_exception, key, error.message());
}

void WrapperSaveHelper::Save(const std::string& key, engine::DateTime date) const
{
    // A date is always eight bytes, so it never counts as empty and can't end in Delete.
    Save(key, std::bit_cast<DateBytes>(core::ToBinaryDate(date)));
}

std::optional<platform::Bytes> WrapperSaveHelper::ReadBytes(const std::string& key) const
{
    // An unreadable or empty copy is reported and the next older one is tried.
    for (const WrapperFile& copy : ListCopies(key))
    {
        platform::Bytes content;
        if (const auto error = platform::CurrentFiles()->Read(copy.Path, content))
            ReportFile(HandledExceptionReason::read_exception, copy.Path.filename(), error.message());
        else if (content.empty())
            ReportFile(HandledExceptionReason::no_data, copy.Path.filename(), {});
        else
            return content;
    }
    return {};
}

std::optional<engine::DateTime> WrapperSaveHelper::ReadDateTime(const std::string& key) const
{
    const auto stored = ReadBytes(key);
    DateBytes bytes;
    // The size is checked before the copy below, which would otherwise overrun the array or leave
    // part of it unset.
    if (!stored || stored->size() != bytes.size()) return {};

    std::ranges::copy(*stored, bytes.begin());
    return core::FromBinaryDate(std::bit_cast<std::int64_t>(bytes));
}

void WrapperSaveHelper::Delete(const std::string& key) const
{
    // Removes the files but leaves the folder. The first failure is reported and ends the loop, so
    // the files after it stay.
    const auto files = platform::CurrentFiles();
    const auto folder = GetDirectory(key);
    for (const std::string& name : files->List(folder))
        if (const auto error = files->Remove(folder / name))
            return ReportFile(HandledExceptionReason::write_exception, key, "Delete. " + error.message());
}

} // namespace native_bridge
