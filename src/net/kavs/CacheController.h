#pragma once

#include "engine/Component.h"
#include "net/kavs/CachedFiles.h"

#include <functional>
#include <map>

namespace net
{

/// Resources by their ids.
using ResourceBytes = persistence::Dictionary<std::string, platform::Bytes>;

/// Keeps remote resources on the disk. All work on its files runs on one queue beside the main thread, in the
/// order asked; the main thread keeps in memory what is there, and learns of changes from the queue's
/// reports.
class CacheController
{
public:
    /// The host carries its routines.
    explicit CacheController(engine::Component& host);

    /// False, and reported, for what can't name a file of its own in the cache.
    static bool ValidateResourceId(const std::string& resourceId);

    bool IsResourceCached(const std::string& resourceId) const;
    /// While a new copy is being written.
    bool IsCachingResource(const std::string& resourceId) const
    {
        return m_index->Writing.contains(resourceId);
    }
    /// None when it isn't cached.
    std::optional<std::string> ProvideResourcePath(const std::string& resourceId) const;
    /// Of the cached copy; empty when there is none, or none with a tag.
    std::string ETagOf(const std::string& resourceId) const;
    void UpdateResourceExpirationSeconds(const std::string& resourceId, int seconds);

    void CacheResource(const std::string& resourceId, std::shared_ptr<const platform::Bytes> content,
        CachedResourceMetaV2 meta, std::function<void(bool isCached)> onCachedStateUpdated = {});
    /// Those that are there and whole, as soon as all are read or the time is over; 0 is no limit. Maybe
    /// inside this call.
    void ProvideResources(const std::vector<std::string>& resourcesId, int timeOutSeconds,
        std::function<void(const ResourceBytes&)> onComplete);
    void ClearCachedResource(const std::string& resourceId);

    /// The hosts of the last run.
    const CoordContentResponseModelV2& CachedCoord() const { return m_coord; }
    void CacheCoord(const CoordContentResponseModelV2& content);

private:
    struct Index
    {
        std::map<std::string, std::string> Tags; ///< of all that is cached
        std::multiset<std::string> Writing;
    };
    struct Reading;
    using Result = std::function<void(Index&)>;

    /// The result runs on the main thread.
    void Run(std::function<Result(CachedFiles&)> job);
    static engine::Routine EndInTime(std::shared_ptr<Reading> reading, int seconds);

    engine::ObjectRef<engine::Component> m_host;
    std::shared_ptr<CachedFiles> m_files;
    std::shared_ptr<Index> m_index = std::make_shared<Index>();
    CoordContentResponseModelV2 m_coord;
};

} // namespace net
