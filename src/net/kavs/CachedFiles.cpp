/*
 * Keeps each resource as a content file with a record beside it, whose name has a further ending,
 * and checks one against the other on reading. Methods don't report faults themselves but add them
 * to shared notes, which the caller takes afterwards; nothing here locks, so calls must come one
 * after another. Migrate has to run before anything else reads records, as the other methods know
 * only the binary format. ListResources also clears away what interrupted writes have left.
 */
#include "net/kavs/CachedFiles.h"

#include "persistence/crypto/CrcCalculator.h"
#include "persistence/records/Container.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>

namespace net
{

namespace
{

using Reason = KAVSExceptionReason;

// It has the ending of a record, so the listings skip it, and no resource can have this id.
constexpr std::string_view MigrationMarker = "migrated_to_binary.rsm";

// The hosts as older versions stored them, in JSON.
struct OldCoordContent
{
    std::vector<std::string> cdn;

    using Fields = std::tuple<persistence::Member<&OldCoordContent::cdn>>;
};

std::string MetaNameOf(const std::string& resourceId)
{
    return resourceId + std::string(CachedFiles::MetaEnding);
}

std::string BelowCacheFolder(const std::string& folder, const std::string& name)
{
    // At the top the name stays without a slash, so that it equals the resource's id and can be
    // compared with CoordFile; "sub" and "page" give "sub/page".
    return folder.empty() ? name : folder + "/" + name;
}

} // namespace

void CachedFiles::Note(Reason reason, const std::string& object, const std::string& message)
{
    m_notes.Reports.push_back({reason, object, message});
}

// True means success, the opposite of an error code's own truth value.
bool CachedFiles::Check(std::error_code error, Reason reason, const std::string& object)
{
    if (error) Note(reason, object, error.message());
    return !error;
}

bool CachedFiles::Remove(const std::string& name, Reason reason)
{
    return Check(m_files->Remove(PathOf(name)), reason, name);
}

// If the record can't be serialized, the file in place isn't touched.
template <class T>
std::error_code CachedFiles::WriteRecord(const std::string& name, const T& record)
{
    platform::Bytes bytes;
    if (!persistence::SerializeContainer(record, bytes))
        return std::make_error_code(std::errc::value_too_large);
    return platform::ReplaceFileQuickly(*m_files, PathOf(name), bytes);
}

std::vector<std::string> CachedFiles::ListResources()
{
    std::vector<std::string> resources;
    List("", resources);
    return resources;
}

void CachedFiles::List(const std::string& folder, std::vector<std::string>& resources)
{
    for (const std::string& name : m_files->List(PathOf(folder)))
    {
        const std::string id = BelowCacheFolder(folder, name);
        // Asked first, because a half-written record doesn't end like a record and would be listed
        // as a resource.
        if (name.ends_with(platform::EndingBeside))
            Remove(id);
        else if (!name.ends_with(MetaEnding) && id != CoordFile)
            resources.push_back(id);
    }
    for (const std::string& name : m_files->ListFolders(PathOf(folder)))
        List(BelowCacheFolder(folder, name), resources);
}

// Gives none for a missing, orphaned or unreadable record. It also changes the disk: a record
// without its content, or one that can't be read from the disk, is removed.
std::optional<CachedResourceMetaV2> CachedFiles::ReadMeta(const std::string& resourceId)
{
    const std::string name = MetaNameOf(resourceId);
    if (!m_files->IsFile(PathOf(name))) return {};
    if (!m_files->IsFile(PathOf(resourceId)))
    {
        Remove(name);
        return {};
    }
    platform::Bytes bytes;
    if (!Check(m_files->Read(PathOf(name), bytes), Reason::parse_error, resourceId))
    {
        Remove(name);
        return {};
    }
    CachedResourceMetaV2 meta;
    // Bytes that don't decode give none, without a note, and the file stays. ReadResource later
    // removes it together with the content.
    return persistence::DeserializeContainer(bytes, meta) ? std::optional(meta) : std::nullopt;
}

void CachedFiles::UpdateExpirationSeconds(const std::string& resourceId, int seconds)
{
    auto meta = ReadMeta(resourceId);
    // An unchanged value saves a write to the disk.
    if (!meta || meta->ExpirationSeconds == seconds) return;

    meta->ExpirationSeconds = seconds;
    Check(WriteRecord(MetaNameOf(resourceId), *meta), Reason::write_exception, resourceId);
}

// Writes content and record beside the old files first and then renames both into place. The first
// error skips all further steps, so a full disk leaves the older copy as it was.
bool CachedFiles::WriteResource(
    const std::string& resourceId, platform::BytesView content, const CachedResourceMetaV2& meta)
{
    const auto path = PathOf(resourceId), metaPath = PathOf(MetaNameOf(resourceId));
    const auto newPath = platform::PathBeside(path), newMetaPath = platform::PathBeside(metaPath);
    // Has to be asked before the renames, after which the file is there in either case.
    const bool wasThere = m_files->IsFile(path);
    platform::Bytes metaBytes;
    std::error_code error;
    if (!persistence::SerializeContainer(meta, metaBytes))
        error = std::make_error_code(std::errc::invalid_argument);
    if (!error) error = platform::MakeFolders(*m_files, path.parent_path());
    if (!error) error = m_files->Write(newPath, content);
    if (!error) error = m_files->Write(newMetaPath, metaBytes);
    // Both have their room on the disk now.
    if (!error) error = m_files->Rename(newPath, path);
    // The record comes last. If the program ends between the renames, the new content has the old
    // record beside it, and the check sum in that record gives the mismatch away at the next read.
    if (!error) error = m_files->Rename(newMetaPath, metaPath);
    if (Check(error, Reason::write_exception, resourceId))
    {
        m_notes.StateChanges.push_back(
            {resourceId, wasThere ? ResourceState::updated : ResourceState::downloaded});
        return true;
    }
    // Results are ignored, as after an early error these files may not exist.
    m_files->Remove(newPath);
    m_files->Remove(newMetaPath);
    // With an older copy in place no change is noted.
    if (!wasThere) m_notes.StateChanges.push_back({resourceId, ResourceState::deleted_cache_failed});
    return false;
}

// Hands the content over only if it fits its record; otherwise both files are removed, so the
// resource has to be fetched anew.
std::optional<platform::Bytes> CachedFiles::ReadResource(
    const std::string& resourceId, engine::DateTime utcNow)
{
    platform::Bytes content;
    const bool isRead =
        Check(m_files->Read(PathOf(resourceId), content), Reason::write_exception, resourceId);
    auto meta = ReadMeta(resourceId);
    // A check sum of 0 stands for a record without one, such as those taken over from older
    // versions; its content is accepted as it is.
    const bool isWhole =
        isRead && meta && (meta->Crc == 0 || meta->Crc == persistence::CrcCalculator::GetCrc(content));
    if (!isWhole)
    {
        Remove(MetaNameOf(resourceId));
        Remove(resourceId);
        return {};
    }
    // Each read moves the last access on, so the time to expiry counts from the last use. If this
    // can't be stored, that is noted and the content is still returned.
    meta->SetLastAccess(utcNow);
    Check(WriteRecord(MetaNameOf(resourceId), *meta), Reason::write_exception, resourceId);
    return content;
}

void CachedFiles::ClearResource(const std::string& resourceId)
{
    Remove(MetaNameOf(resourceId));
    Remove(resourceId);
    // Noted whether or not there was a file to remove.
    m_notes.StateChanges.push_back({resourceId, ResourceState::invalidated});
}

std::vector<std::string> CachedFiles::DeleteExpired(engine::DateTime utcNow)
{
    std::vector<std::string> expired;
    // Only the top folder is searched, so a name here is also the id.
    for (const std::string& id : m_files->List(m_folder))
    {
        if (id.ends_with(MetaEnding) || id == CoordFile) continue;

        const auto meta = ReadMeta(id);
        const auto lastAccess = meta ? meta->LastAccess() : std::nullopt;
        // Without a readable record or a last access, or with 0 or fewer seconds, a resource
        // doesn't expire.
        if (!lastAccess || meta->ExpirationSeconds <= 0) continue;
        // The limit itself counts as expired: with 60 seconds allowed, 59 keeps the resource and
        // 60 deletes it.
        if (utcNow.SecondsSince(*lastAccess) < meta->ExpirationSeconds) continue;

        Remove(id);
        Remove(MetaNameOf(id));
        m_notes.StateChanges.push_back({id, ResourceState::deleted_expired});
        expired.push_back(id);
    }
    return expired;
}

CoordContentResponseModelV2 CachedFiles::ReadCoord()
{
    const std::string name(CoordFile);
    const auto path = PathOf(name);
    platform::Bytes bytes;
    // A missing file is normal and isn't noted; the result is then an empty list of hosts.
    if (!m_files->IsFile(path) || !Check(m_files->Read(path, bytes), Reason::no_file, path)) return {};

    CoordContentResponseModelV2 content;
    const auto read = persistence::DeserializeContainer(bytes, content);
    if (read) return content;
    Note(Reason::parse_error, name, read.Error());
    // Removed so that the same error doesn't come back at each start.
    Remove(name);
    return {};
}

void CachedFiles::WriteCoord(const CoordContentResponseModelV2& content)
{
    const std::string name(CoordFile);
    // The folder may be gone by now, so it is made again if need be.
    auto error = platform::MakeFolders(*m_files, m_folder);
    if (!error) error = WriteRecord(name, content);
    Check(error, Reason::write_exception, PathOf(name));
}

// Converts JSON records to the binary format. The marker is written last, so a migration that was
// cut off starts over at the next run and passes over what is already converted.
void CachedFiles::Migrate()
{
    if (m_files->IsFile(PathOf(MigrationMarker))) return;

    // Without a folder there are no records to convert. It is made here so that the marker can be
    // written.
    if (m_files->IsFolder(m_folder))
        MigrateMeta("");
    else
        Check(platform::MakeFolders(*m_files, m_folder), Reason::migration_exeption, m_folder);
    MigrateCoord();
    // Only the marker's existence counts, so it stays empty.
    Check(m_files->Write(PathOf(MigrationMarker), {}), Reason::migration_exeption, "migrated_to_binary");
}

void CachedFiles::MigrateMeta(const std::string& folder)
{
    for (const std::string& file : m_files->List(PathOf(folder)))
    {
        if (!file.ends_with(MetaEnding)) continue;

        const std::string name = BelowCacheFolder(folder, file);
        // Without the folder, for reports only: "sub/page.rsm" gives "page".
        const std::string id = file.substr(0, file.size() - MetaEnding.size());
        platform::Bytes bytes;
        const auto error = m_files->Read(PathOf(name), bytes);
        const std::string text(bytes.begin(), bytes.end());
        CachedResourceMetaV2 meta;
        if (persistence::DeserializeContainer(bytes, meta)) continue; // the last try was cut off
        if (!error && !text.empty() && persistence::FromJson(text, meta))
        {
            Check(WriteRecord(name, meta), Reason::migration_exeption, id);
            continue;
        }
        Note(Reason::migration_exeption, id,
            error ? error.message() : fmt::format("Incorrect meta: {}. Meta: {}", name, text));
        // The content stays behind without a record, so it is listed with no tag and removed at
        // its first read.
        Remove(name, Reason::migration_exeption);
    }
    for (const std::string& below : m_files->ListFolders(PathOf(folder)))
        MigrateMeta(BelowCacheFolder(folder, below));
}

void CachedFiles::MigrateCoord()
{
    const std::string name(CoordFile);
    platform::Bytes bytes;
    if (!m_files->IsFile(PathOf(name)) ||
        !Check(m_files->Read(PathOf(name), bytes), Reason::migration_exeption, PathOf(name)))
        return;

    CoordContentResponseModelV2 current;
    // Already in the current format, from a migration that was cut off.
    if (persistence::DeserializeContainer(bytes, current)) return;
    OldCoordContent content;
    // An empty list of hosts counts as incorrect too. The file is left here; ReadCoord can't
    // decode it and removes it.
    if (persistence::FromJson(std::string(bytes.begin(), bytes.end()), content) && !content.cdn.empty())
        Check(WriteRecord(name, CoordContentResponseModelV2{{content.cdn.begin(), content.cdn.end()}}),
            Reason::migration_exeption, PathOf(name));
    else
        Note(Reason::migration_exeption, name, "incorrect coord");
}

} // namespace net
