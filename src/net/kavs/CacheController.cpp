/*
 * Answers questions about cached resources from an index in memory and passes all changes of files
 * to a queue as jobs. A job works on the CachedFiles and returns a second function, which brings
 * the index up to date and calls whoever waits. Only the constructor touches the files directly,
 * before the first job is queued. Faults and state changes are gathered as notes during a job and
 * reported once it is done. The index therefore lags behind the disk until a job's result has run.
 */
#include "net/kavs/CacheController.h"

#include "engine/Host.h"
#include "net/SafePath.h"
#include "platform/Application.h"
#include "platform/WorkQueues.h"

#include <fmt/format.h>

namespace net
{

namespace
{

void ReportCacheFault(const CachedFiles::Report& fault)
{
    engine::LogError(fmt::format("[KAVS] {}: {}", fault.Object, fault.Message));
    KAVSAnalytics::SendGameHandledException(fault.Reason, fault.Object, fault.Message);
}

void TellCacheNotes(const CachedFiles::Notes& notes)
{
    for (const auto& fault : notes.Reports)
        ReportCacheFault(fault);
    for (const auto& [id, state] : notes.StateChanges)
        KAVSAnalytics::SendResourceStateChanged(id, state);
}

} // namespace

/// Several resources on their way to one who waits for them.
struct CacheController::Reading
{
    // Emptied by the first End, so that the callback runs once even if both the time limit and the
    // last read get there.
    std::function<void(const ResourceBytes&)> OnComplete;
    std::size_t PendingCount = 0;
    ResourceBytes Found;
    engine::RoutineHandle Timer;

    void End()
    {
        Timer.Stop();
        // The callback is taken out before it is called, so an End from inside it finds nothing
        // left to call.
        if (const auto onComplete = std::exchange(OnComplete, {})) onComplete(Found);
    }
};

CacheController::CacheController(engine::Component& host)
    : m_host(&host), m_files(std::make_shared<CachedFiles>(platform::CurrentFiles(),
                         platform::Application::Current().PersistentFolder() / "kavs_cache"))
{
    // Migration has to come first: ReadMeta and ReadCoord understand only the current format, and
    // ReadCoord deletes what it can't read.
    m_files->Migrate();
    for (const std::string& id : m_files->ListResources())
    {
        const auto meta = m_files->ReadMeta(id);
        // A resource without a readable record is still listed, with an empty tag. Whether it is
        // whole is found out when it is read.
        m_index->Tags[id] = meta ? meta->ETag : std::string();
    }
    m_coord = m_files->ReadCoord();
    TellCacheNotes(m_files->TakeNotes());
    Run(
        [now = engine::Host::Current().WorldClock().UtcNow()](CachedFiles& files)
        {
            // Until the result below has run, expired resources still count as cached.
            const auto expired = files.DeleteExpired(now);
            return [expired](Index& index)
            {
                for (const std::string& id : expired)
                    index.Tags.erase(id);
            };
        });
}

// Queues a job under the cache's folder. The job shares ownership of the files, so it can finish
// after the controller is gone, but it holds the index only weakly. An empty Result means that the
// index needs no change.
void CacheController::Run(std::function<Result(CachedFiles&)> job)
{
    platform::WorkQueues::Current().Run(m_files->PathOf(),
        [job = std::move(job), files = m_files,
            known = std::weak_ptr(m_index)]() -> platform::WorkQueues::Result
        {
            Result result = job(*files);
            // The notes are taken while still on the queue, right after the job, so that they are
            // its own and the next job begins with none.
            return [result = std::move(result), notes = files->TakeNotes(), known]
            {
                // Reported even if the cache is gone by now, since the files have changed all the
                // same.
                TellCacheNotes(notes);
                const auto index = known.lock(); // gone with the cache, and with all who asked it
                if (index && result) result(*index);
            };
        });
}

bool CacheController::ValidateResourceId(const std::string& resourceId)
{
    // An id is also the name of a file, so it must not meet the cache's own files: "page.rsm"
    // would be the record of "page". Names with the ending of half-written files are refused
    // because ListResources deletes those. "coord" is taken only at the top; "sub/coord" is a
    // valid id.
    std::string fault;
    if (resourceId.empty())
        fault = "Validate resource id failed - resourceId is null or empty";
    else if (resourceId.ends_with(CachedFiles::MetaEnding))
        fault = "Resource can't have format .rsm";
    else if (resourceId == CachedFiles::CoordFile)
        fault = "Resource id cant be equal to coords filename: coord";
    else if (!IsSafePath(resourceId) || resourceId.ends_with(platform::EndingBeside))
        fault = "Resource id is no path in the cache";
    if (!fault.empty()) ReportCacheFault({KAVSExceptionReason::invalid_value, resourceId, fault});
    return fault.empty();
}

bool CacheController::IsResourceCached(const std::string& resourceId) const
{
    // An invalid id is reported at every question, not just once.
    return ValidateResourceId(resourceId) && m_index->Tags.contains(resourceId);
}

std::optional<std::string> CacheController::ProvideResourcePath(const std::string& resourceId) const
{
    if (!IsResourceCached(resourceId)) return {};
    return m_files->PathOf(resourceId);
}

std::string CacheController::ETagOf(const std::string& resourceId) const
{
    // Asked without validation, so an invalid id gives an empty tag and no report.
    const auto found = m_index->Tags.find(resourceId);
    return found == m_index->Tags.end() ? std::string() : found->second;
}

void CacheController::UpdateResourceExpirationSeconds(const std::string& resourceId, int seconds)
{
    if (!ValidateResourceId(resourceId)) return;
    Run(
        [resourceId, seconds](CachedFiles& files)
        {
            files.UpdateExpirationSeconds(resourceId, seconds);
            return Result();
        });
}

void CacheController::CacheResource(const std::string& resourceId,
    std::shared_ptr<const platform::Bytes> content, CachedResourceMetaV2 meta,
    std::function<void(bool)> onCachedStateUpdated)
{
    if (!ValidateResourceId(resourceId))
    {
        // For an invalid id the callback runs inside this call, before anything is queued.
        if (onCachedStateUpdated) onCachedStateUpdated(false);
        return;
    }
    // Entered before the job is queued, so that IsCachingResource is true as soon as this call
    // returns.
    m_index->Writing.insert(resourceId);
    Run(
        [resourceId, content = std::move(content), meta = std::move(meta),
            onCachedStateUpdated = std::move(onCachedStateUpdated)](CachedFiles& files) -> Result
        {
            const bool isCached = files.WriteResource(resourceId, *content, meta);
            return [resourceId, tag = meta.ETag, isCached, onCachedStateUpdated](Index& index)
            {
                // Erases one entry, not all of this id. With two writes under way there are two
                // entries, and after the first result one is left, so the resource still counts as
                // being written.
                index.Writing.erase(index.Writing.find(resourceId));
                // After a failed write the tag of an older copy stays as it was.
                if (isCached) index.Tags[resourceId] = tag;
                if (onCachedStateUpdated) onCachedStateUpdated(isCached);
            };
        });
}

void CacheController::ProvideResources(const std::vector<std::string>& resourcesId, int timeOutSeconds,
    std::function<void(const ResourceBytes&)> onComplete)
{
    // Shared by the jobs, their results and the timer, since any of them may be the last to need
    // it.
    const auto reading = std::make_shared<Reading>();
    reading->OnComplete = std::move(onComplete);
    for (const std::string& id : resourcesId)
    {
        // Ids that are invalid or not cached are left out; the caller sees this by their absence
        // from the result.
        if (!IsResourceCached(id)) continue;

        ++reading->PendingCount;
        Run(
            [id, reading, now = engine::Host::Current().WorldClock().UtcNow()](CachedFiles& files) -> Result
            {
                // The file is read here, on the queue, while the capture is made. Only the
                // function's body runs on the main thread, which is why Reading and the index need
                // no lock.
                return [id, reading, content = files.ReadResource(id, now)](Index& index) mutable
                {
                    if (content)
                        reading->Found.Add(id, std::move(*content));
                    else
                        index.Tags.erase(id);
                    // A result that comes after the time limit still counts down and corrects the
                    // index, but End has no callback left to call.
                    if (--reading->PendingCount == 0) reading->End();
                };
            });
    }
    // With nothing to wait for, the callback runs at once with an empty result.
    if (reading->PendingCount == 0)
        reading->End();
    else if (timeOutSeconds > 0)
        reading->Timer = m_host->StartRoutine(EndInTime(reading, timeOutSeconds));
}

// Takes the pointer by value, so the coroutine keeps the Reading alive while it waits.
engine::Routine CacheController::EndInTime(std::shared_ptr<Reading> reading, int seconds)
{
    co_await engine::RealSeconds(seconds);
    reading->End();
}

void CacheController::ClearCachedResource(const std::string& resourceId)
{
    if (!ValidateResourceId(resourceId)) return;
    m_index->Tags.erase(resourceId); // who asks from now on gets a new one
    Run(
        [resourceId](CachedFiles& files) -> Result
        {
            files.ClearResource(resourceId);
            // A write that was under way may have brought it back.
            return [resourceId](Index& index) { index.Tags.erase(resourceId); };
        });
}

void CacheController::CacheCoord(const CoordContentResponseModelV2& content)
{
    Run(
        [content](CachedFiles& files)
        {
            files.WriteCoord(content);
            return Result();
        });
}

} // namespace net
