#pragma once

#include "net/kavs/ResourceRequests.h"

namespace net
{

/// Gives others remote resources by their ids: from the disk first, which is compared with the service a
/// moment later, else from the service. All callbacks come on the main thread, maybe inside the call.
class ResourcesProvider
{
public:
    using Ids = std::vector<std::string>;
    using Paths = std::map<std::string, std::string>;
    template <class T>
    using Callback = std::function<void(const T&)>;
    using RequestPtr = std::shared_ptr<KAVSRequest>;

    static constexpr int DefaultRequestsQueueSize = 4;

    ResourcesProvider(native_bridge::IConfigController& configController, KAVSServerLink serverLink,
        std::unique_ptr<IRequestsHeadersProvider> requestsHeadersProvider, VNetwork& network,
        int requestsQueueSize = DefaultRequestsQueueSize);
    ~ResourcesProvider();
    ResourcesProvider(const ResourcesProvider&) = delete;
    ResourcesProvider& operator=(const ResourcesProvider&) = delete;

    bool IsResourceCached(const std::string& resourceId) const
    {
        return m_cacheController.IsResourceCached(resourceId);
    }
    /// Of its file; when there is none it is fetched, for a later call.
    std::optional<std::string> GetResourcePath(const std::string& resourceId);

    /// `onSuccess` comes with what is cached, then with each resource that arrives and all before it;
    /// `onFailed` with what doesn't come now. Such resources are tried for some more minutes: then comes
    /// `onRetrySuccess`. The time-out is in seconds.
    RequestPtr GetResourcesAsBytesArrays(Ids resourcesId, Callback<ResourceBytes> onSuccess,
        Callback<Ids> onFailed, Callback<ResourceBytes> onRetrySuccess = {}, int priority = 0,
        std::optional<int> customTimeout = {});
    RequestPtr GetResourceAsBytesArray(const std::string& resourceId, Callback<platform::Bytes> onSuccess,
        std::function<void()> onFailed, Callback<platform::Bytes> onRetrySuccess = {}, int priority = 0,
        std::optional<int> customTimeout = {});

    // The same with the paths of their files.
    RequestPtr GetResourcesPathsAsync(Ids resourcesId, Callback<Paths> onSuccess, Callback<Ids> onFailed,
        Callback<Paths> onRetrySuccess = {}, int priority = 0);
    RequestPtr GetResourcePathAsync(const std::string& resourceId, Callback<std::string> onSuccess,
        std::function<void()> onFailed, Callback<std::string> onRetrySuccess = {}, int priority = 0);

    /// Its file is of no use: it is deleted.
    void InvalidateResource(const std::string& resourceId)
    {
        m_cacheController.ClearCachedResource(resourceId);
    }

private:
    struct Delivery;

    std::shared_ptr<KAVSRequest> GenerateResourceRequest();
    void ScheduleUpdate(const Ids& resourcesId);
    engine::Routine RequestUpdates();
    engine::Routine DeliverPaths(std::shared_ptr<Delivery> delivery, Ids resourcesId);

    KAVSServerLink m_serverLink;
    std::unique_ptr<IRequestsHeadersProvider> m_requestsHeadersProvider;
    engine::ObjectRef<engine::Component> m_host;
    CacheController m_cacheController;
    CoordController m_coordController;
    ResourceRequests m_resourceRequests;
    Ids m_resourcesToUpdate; ///< in the order in which they joined
    std::uint64_t m_lastResourceRequestId = 0;
};

} // namespace net
