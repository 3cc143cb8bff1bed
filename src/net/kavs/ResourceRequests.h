#pragma once

#include "net/kavs/CoordController.h"
#include "net/kavs/KAVSRequest.h"

namespace net
{

/// A request for resources.
struct RequestResourceModel
{
    using SuccessCallback = std::function<void(const ResourceBytes&)>;

    /// Each once.
    std::vector<std::string> ResourcesId;
    /// What the caller still waits for: each of these ends in `OnSuccess` or in `OnFailed`. Of the others
    /// only changed copies are fetched, into the cache.
    std::vector<std::string> LackingIds;
    /// With every resource that arrives, and with all that have arrived before.
    SuccessCallback OnSuccess;
    std::function<void(const std::vector<std::string>&)> OnFailed;
    /// When a later try brings what had failed.
    SuccessCallback OnRetrySuccess;
    /// Higher ones first, then those that came first.
    int Priority = 0;
    std::shared_ptr<net::KAVSRequest> KavsRequest;
    /// In seconds: for each answer, and for the wait before the first one. 0 for none.
    int Timeout = 0;

    bool IsLacking(const std::string& id) const
    {
        return std::ranges::find(LackingIds, id) != LackingIds.end();
    }
};

/// Asks the service which resources are new, downloads them one after another, checks and caches them. Some
/// requests run at once, the others wait. What fails is tried again quietly after the service's delays.
class ResourceRequests
{
public:
    /// The host carries its routines. So many requests run at once; no limit below 1.
    ResourceRequests(VNetwork& network, const KAVSServerLink& serverLink, CacheController& cacheController,
        CoordController& coordController, engine::Component& host,
        const IRequestsHeadersProvider& requestsHeadersProvider, int requestsQueueSize);

    void RequestResource(RequestResourceModel model);

private:
    using ModelPtr = std::shared_ptr<const RequestResourceModel>;
    struct Rest;
    struct Download;

    engine::Routine Serve(ModelPtr model);
    engine::Routine Retry(std::string key, RequestResourceModel model);
    engine::Routine Try(ModelPtr model, std::shared_ptr<Rest> rest);
    engine::Routine Exchange(ModelPtr model, std::shared_ptr<Rest> rest);
    engine::Routine DownloadAll(
        ModelPtr model, persistence::Array<ResourceResponseModel> entries, std::shared_ptr<Rest> rest);
    engine::Routine DownloadEntry(
        ModelPtr model, ResourceResponseModel entry, std::shared_ptr<Download> download);

    bool HasRoom() const;
    void StartNextWaiting();
    void StopRetries(const std::string& key);
    platform::Bytes MakeBody(const RequestResourceModel& model) const;
    void TakeUnnamed(const RequestResourceModel& model, const std::set<std::string>& unnamed);
    void Keep(const RequestResourceModel& model, const ResourceResponseModel& entry,
        std::shared_ptr<const DownloadHandler> content);

    VNetwork& m_network;
    const KAVSServerLink& m_serverLink;
    CacheController& m_cacheController;
    CoordController& m_coordController;
    engine::Component& m_host;
    const IRequestsHeadersProvider& m_requestsHeadersProvider;
    int m_requestsQueueSize;
    int m_requestsInProcess = 0;
    std::vector<ModelPtr> m_waitList;
    std::map<std::string, engine::RoutineHandle> m_retries; ///< by the ids that they are for
    engine::Subscription m_cdnsUpdated;
};

} // namespace net
