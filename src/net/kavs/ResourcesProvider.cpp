#include "net/kavs/ResourcesProvider.h"

#include "net/GuardedCall.h"

#include <fmt/format.h>

namespace net
{

namespace
{

using Ids = ResourcesProvider::Ids;

struct RequestHelper final : engine::Component
{
};

engine::Component& MakeResourcesHost()
{
    return engine::Host::Current().Scenes().Persistent().AddChild("[KAVS]RequestHelper").Add<RequestHelper>();
}

Ids MakeDistinct(Ids ids)
{
    std::set<std::string> known;
    std::erase_if(ids, [&](const std::string& id) { return !known.insert(id).second; });
    return ids;
}

} // namespace

/// Files that arrive one after another for one who asked for several paths.
struct ResourcesProvider::Delivery
{
    Callback<Paths> OnSuccess;
    Callback<Ids> OnFailed;
    std::size_t ArrivedCount = 0;
    std::set<std::string> Failed; ///< and told
};

ResourcesProvider::ResourcesProvider(native_bridge::IConfigController& configController,
    KAVSServerLink serverLink, std::unique_ptr<IRequestsHeadersProvider> requestsHeadersProvider,
    VNetwork& network, int requestsQueueSize)
    : m_serverLink(std::move(serverLink)), m_requestsHeadersProvider(std::move(requestsHeadersProvider)),
      m_host(MakeResourcesHost()), m_cacheController(*m_host),
      m_coordController(network, m_serverLink, m_cacheController, *m_host, *m_requestsHeadersProvider),
      m_resourceRequests(network, m_serverLink, m_cacheController, m_coordController, *m_host,
          *m_requestsHeadersProvider, requestsQueueSize)
{
    KAVSAnalytics::Init(configController);
}

ResourcesProvider::~ResourcesProvider()
{
    if (m_host) m_host->Owner().Destroy();
}

std::shared_ptr<KAVSRequest> ResourcesProvider::GenerateResourceRequest()
{
    return std::make_shared<KAVSRequest>(++m_lastResourceRequestId);
}

void ResourcesProvider::ScheduleUpdate(const Ids& resourcesId)
{
    if (resourcesId.empty()) return;

    const bool isScheduled = !m_resourcesToUpdate.empty();
    m_resourcesToUpdate.insert(m_resourcesToUpdate.end(), resourcesId.begin(), resourcesId.end());
    if (!isScheduled) m_host->StartRoutine(RequestUpdates());
}

engine::Routine ResourcesProvider::RequestUpdates()
{
    co_await engine::RealSeconds(0.1); // so that many share one request
    m_resourceRequests.RequestResource({.ResourcesId = MakeDistinct(std::exchange(m_resourcesToUpdate, {})),
        .Timeout = m_serverLink.TimeOut});
}

std::optional<std::string> ResourcesProvider::GetResourcePath(const std::string& resourceId)
{
    auto path = m_cacheController.ProvideResourcePath(resourceId);
    if (path)
        ScheduleUpdate({resourceId});
    else
        m_resourceRequests.RequestResource({.ResourcesId = {resourceId}, .Timeout = m_serverLink.TimeOut});
    return path;
}

ResourcesProvider::RequestPtr ResourcesProvider::GetResourcesAsBytesArrays(Ids resourcesId,
    Callback<ResourceBytes> onSuccess, Callback<Ids> onFailed, Callback<ResourceBytes> onRetrySuccess,
    int priority, std::optional<int> customTimeout)
{
    const auto handle = GenerateResourceRequest();
    const int timeout = std::max(customTimeout.value_or(m_serverLink.TimeOut), 0);
    const Ids ids = MakeDistinct(std::move(resourcesId));
    m_cacheController.ProvideResources(ids, timeout,
        [=, this](const ResourceBytes& found)
        {
            Ids missing = ids;
            std::erase_if(missing, [&](const std::string& id) { return found.Contains(id); });
            if (missing.empty()) handle->OnFinished();
            if (!found.IsEmpty() || ids.empty()) CallGuarded(onSuccess, found);
            if (missing.empty()) return ScheduleUpdate(ids);

            const auto all = std::make_shared<ResourceBytes>(found);
            const auto addArrived = [all, onSuccess](const ResourceBytes& arrived)
            {
                for (const auto& [id, content] : arrived)
                    if (!all->Contains(id)) all->Add(id, content);
                onSuccess(*all);
            };
            m_resourceRequests.RequestResource({.ResourcesId = ids,
                .LackingIds = missing,
                .OnSuccess = found.IsEmpty() ? onSuccess : addArrived,
                .OnFailed = onFailed,
                .OnRetrySuccess = onRetrySuccess,
                .Priority = priority,
                .KavsRequest = handle,
                .Timeout = timeout});
        });
    return handle;
}

ResourcesProvider::RequestPtr ResourcesProvider::GetResourceAsBytesArray(const std::string& resourceId,
    Callback<platform::Bytes> onSuccess, std::function<void()> onFailed,
    Callback<platform::Bytes> onRetrySuccess, int priority, std::optional<int> customTimeout)
{
    const auto onlyOne = [&](Callback<platform::Bytes> callback) -> Callback<ResourceBytes>
    {
        return [resourceId, callback = std::move(callback)](const ResourceBytes& resources)
        { CallGuarded(callback, *resources.Find(resourceId)); };
    };
    return GetResourcesAsBytesArrays(
        {resourceId}, onlyOne(std::move(onSuccess)),
        [onFailed = std::move(onFailed)](const Ids&)
        {
            if (onFailed) onFailed();
        },
        onlyOne(std::move(onRetrySuccess)), priority, customTimeout);
}

ResourcesProvider::RequestPtr ResourcesProvider::GetResourcesPathsAsync(Ids resourcesId,
    Callback<Paths> onSuccess, Callback<Ids> onFailed, Callback<Paths> onRetrySuccess, int priority)
{
    const auto handle = GenerateResourceRequest();
    const Ids ids = MakeDistinct(std::move(resourcesId));
    Paths paths;
    for (const std::string& id : ids)
        if (const auto path = m_cacheController.ProvideResourcePath(id)) paths[id] = *path;
    if (paths.size() == ids.size())
    {
        handle->OnFinished();
        CallGuarded(onSuccess, paths);
        ScheduleUpdate(ids);
        return handle;
    }

    const auto deliverTo = [&](Callback<Paths> success, Callback<Ids> failure) -> Callback<ResourceBytes>
    {
        return [this, delivery = std::make_shared<Delivery>(std::move(success), std::move(failure))](
                   const ResourceBytes& arrived)
        {
            Ids arrivedIds;
            for (const auto& [id, content] : arrived)
                arrivedIds.push_back(id);
            delivery->ArrivedCount = arrivedIds.size();
            m_host->StartRoutine(DeliverPaths(delivery, std::move(arrivedIds)));
        };
    };
    m_resourceRequests.RequestResource({.ResourcesId = ids,
        .LackingIds = ids,
        .OnSuccess = deliverTo(std::move(onSuccess), onFailed),
        .OnFailed = onFailed,
        .OnRetrySuccess = deliverTo(std::move(onRetrySuccess), {}),
        .Priority = priority,
        .KavsRequest = handle,
        .Timeout = m_serverLink.TimeOut});
    return handle;
}

engine::Routine ResourcesProvider::DeliverPaths(std::shared_ptr<Delivery> delivery, Ids resourcesId)
{
    constexpr double FileExistsTimeoutSeconds = 5;
    const engine::Time& time = engine::Host::Current().GameTime();
    const double limit = time.RealNow() + FileExistsTimeoutSeconds;
    const auto isBeingWritten = [this](const std::string& id)
    { return m_cacheController.IsCachingResource(id); };
    while (std::ranges::any_of(resourcesId, isBeingWritten) && time.RealNow() < limit)
        co_await engine::NextFrame();
    if (delivery->ArrivedCount != resourcesId.size()) co_return; // more has come: the next one tells of all

    Paths paths;
    Ids failed;
    for (const std::string& id : resourcesId)
    {
        if (const auto path = m_cacheController.ProvideResourcePath(id))
            paths[id] = *path;
        else if (delivery->Failed.insert(id).second)
            failed.push_back(id);
    }
    if (!paths.empty()) CallGuarded(delivery->OnSuccess, paths);
    if (!failed.empty()) CallGuarded(delivery->OnFailed, failed);
}

ResourcesProvider::RequestPtr ResourcesProvider::GetResourcePathAsync(const std::string& resourceId,
    Callback<std::string> onSuccess, std::function<void()> onFailed, Callback<std::string> onRetrySuccess,
    int priority)
{
    const auto onlyOne = [&](Callback<std::string> callback) -> Callback<Paths>
    {
        return [resourceId, callback = std::move(callback)](const Paths& paths)
        { CallGuarded(callback, paths.at(resourceId)); };
    };
    return GetResourcesPathsAsync(
        {resourceId}, onlyOne(std::move(onSuccess)),
        [onFailed = std::move(onFailed)](const Ids&)
        {
            if (onFailed) onFailed();
        },
        onlyOne(std::move(onRetrySuccess)), priority);
}

} // namespace net
