#include "net/kavs/ResourceRequests.h"

#include "engine/EnumNames.h"
#include "net/GuardedCall.h"
#include "persistence/records/Container.h"
#include "platform/Application.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace net
{

namespace
{

using Reason = KAVSExceptionReason;

/// Answers that another try would get, too.
bool NeedRetryByCode(std::int64_t code)
{
    return code != 200 && code != 304 && code != 404;
}

} // namespace

/// What a try has left undone.
struct ResourceRequests::Rest
{
    std::vector<std::string> Ids;
    /// Else only a try that has begun to repeat goes on.
    bool IsWorthRetries = true;
};

struct ResourceRequests::Download
{
    std::shared_ptr<const DownloadHandler> Content; ///< none when all hosts failed
};

ResourceRequests::ResourceRequests(VNetwork& network, const KAVSServerLink& serverLink,
    CacheController& cacheController, CoordController& coordController, engine::Component& host,
    const IRequestsHeadersProvider& requestsHeadersProvider, int requestsQueueSize)
    : m_network(network), m_serverLink(serverLink), m_cacheController(cacheController),
      m_coordController(coordController), m_host(host), m_requestsHeadersProvider(requestsHeadersProvider),
      m_requestsQueueSize(requestsQueueSize),
      m_cdnsUpdated(coordController.OnCDNsUpdated.Subscribe([this] { StartNextWaiting(); }))
{
}

void ResourceRequests::RequestResource(RequestResourceModel model)
{
    StopRetries(fmt::format("{}", fmt::join(model.ResourcesId, "_")));
    m_host.StartRoutine(Serve(std::make_shared<RequestResourceModel>(std::move(model))));
}

engine::Routine ResourceRequests::Serve(ModelPtr model)
{
    const auto rest = std::make_shared<Rest>();
    co_await Try(model, rest);
    if (rest->Ids.empty() || !rest->IsWorthRetries) co_return;

    RequestResourceModel later = *model;
    later.ResourcesId = rest->Ids;
    later.OnSuccess = model->OnRetrySuccess;
    later.OnFailed = {};
    later.KavsRequest.reset();
    const std::string key = fmt::format("{}", fmt::join(rest->Ids, "_"));
    StopRetries(key);
    m_retries[key] = m_host.StartRoutine(Retry(key, std::move(later)));
}

engine::Routine ResourceRequests::Retry(std::string key, RequestResourceModel model)
{
    const std::vector<int> delays = m_serverLink.RequestDelays;
    for (std::size_t i = 0; i < delays.size() && !model.ResourcesId.empty(); ++i)
    {
        co_await engine::RealSeconds(delays[i]);
        const auto rest = std::make_shared<Rest>();
        // By itself: it is carried through when a new request of the caller ends these tries.
        const auto tried = m_host.StartRoutine(Try(std::make_shared<RequestResourceModel>(model), rest));
        co_await tried;
        model.ResourcesId = rest->Ids;
    }
    m_retries.erase(key);
}

void ResourceRequests::StopRetries(const std::string& key)
{
    if (const auto retries = m_retries.extract(key)) retries.mapped().Stop();
}

bool ResourceRequests::HasRoom() const
{
    return m_coordController.HasCDNs() &&
           (m_requestsQueueSize <= 0 || m_requestsInProcess < m_requestsQueueSize);
}

void ResourceRequests::StartNextWaiting()
{
    while (!m_waitList.empty() && HasRoom())
    {
        const auto priority = [](const ModelPtr& model) { return model->Priority; };
        m_waitList.erase(std::ranges::max_element(m_waitList, {}, priority));
        ++m_requestsInProcess;
    }
}

engine::Routine ResourceRequests::Try(ModelPtr model, std::shared_ptr<Rest> rest)
{
    rest->Ids = model->ResourcesId;
    if (!platform::Application::Current().HasNetwork())
        co_return CallGuarded(model->OnFailed, model->LackingIds);

    m_waitList.push_back(model);
    StartNextWaiting();
    const auto isWaiting = [this, model] { return std::ranges::find(m_waitList, model) != m_waitList.end(); };
    if (isWaiting())
    {
        if (!m_coordController.HasCDNs()) m_coordController.ResetRequestCoordCooldown();
        const engine::Time& time = engine::Host::Current().GameTime();
        const double limit =
            model->Timeout > 0 ? time.RealNow() + model->Timeout : std::numeric_limits<double>::infinity();
        co_await engine::Until([=, &time] { return !isWaiting() || time.RealNow() >= limit; });
        if (std::erase(m_waitList, model) > 0) co_return CallGuarded(model->OnFailed, model->LackingIds);
    }
    co_await Exchange(model, rest);
    --m_requestsInProcess;
    StartNextWaiting();
}

platform::Bytes ResourceRequests::MakeBody(const RequestResourceModel& model) const
{
    ResourcesRequest request;
    for (const std::string& id : model.ResourcesId)
        request.Resources.Add(id, model.IsLacking(id) ? std::string() : m_cacheController.ETagOf(id));
    platform::Bytes body;
    return persistence::SerializeContainer(request, body) ? body : platform::Bytes();
}

engine::Routine ResourceRequests::Exchange(ModelPtr model, std::shared_ptr<Rest> rest)
{
    const auto fail = [&] { CallGuarded(model->OnFailed, model->LackingIds); };
    const platform::Bytes body = MakeBody(*model);
    if (body.empty())
    {
        rest->IsWorthRetries = false;
        co_return fail();
    }

    const auto headers = KAVSHeaders::CreateForResource(m_requestsHeadersProvider);
    if (!headers) co_return fail();

    const auto answer = NetworkAnswer::Post(m_network, {.Url = m_serverLink.Link + "content",
                                                           .Priority = model->Priority,
                                                           .Headers = *headers,
                                                           .Data = body,
                                                           .TimeOutSeconds = float(model->Timeout),
                                                           .InternetCheck = false});
    co_await answer;
    if (!answer->Content)
    {
        if (!NeedRetryByCode(answer->Failure.ResponseCode)) rest->Ids.clear();
        co_return fail();
    }

    ResourcesResponseModelV2 response;
    const platform::Bytes& data = answer->Content->Data;
    const auto read = persistence::DeserializeContainer(data, response);
    if (!read)
    {
        rest->IsWorthRetries = false;
        KAVSAnalytics::SendGameHandledException(data.empty() ? Reason::no_data : Reason::parse_error,
            fmt::format("{}", fmt::join(model->ResourcesId, ", ")),
            data.empty() ? "Response data is empty" : read.Error());
        co_return fail();
    }

    rest->Ids.clear();
    std::set<std::string> unnamed(model->ResourcesId.begin(), model->ResourcesId.end());
    std::erase_if(response.Value, [&](const auto& entry) { return unnamed.erase(entry.ResourceId) == 0; });
    if (!unnamed.empty()) TakeUnnamed(*model, unnamed);
    co_await DownloadAll(model, std::move(response.Value), rest);
}

engine::Routine ResourceRequests::DownloadAll(
    ModelPtr model, persistence::Array<ResourceResponseModel> entries, std::shared_ptr<Rest> rest)
{
    ResourceBytes arrived;
    std::vector<std::string> failed;
    for (const ResourceResponseModel& entry : entries)
    {
        const std::string& id = entry.ResourceId;
        const auto download = std::make_shared<Download>();
        co_await DownloadEntry(model, entry, download);
        if (!download->Content)
        {
            rest->Ids.push_back(id);
            if (model->IsLacking(id)) failed.push_back(id);
        }
        else if (model->IsLacking(id))
        {
            arrived.Add(id, download->Content->Data);
            CallGuarded(model->OnSuccess, arrived);
        }
    }
    if (rest->Ids.empty() && model->KavsRequest) model->KavsRequest->OnFinished();
    if (!failed.empty()) CallGuarded(model->OnFailed, failed);
}

void ResourceRequests::TakeUnnamed(const RequestResourceModel& model, const std::set<std::string>& unnamed)
{
    for (const std::string& id : model.ResourcesId)
    {
        if (!unnamed.contains(id)) continue;
        if (!model.IsLacking(id) && m_cacheController.IsResourceCached(id))
        {
            m_cacheController.UpdateResourceExpirationSeconds(id, 0); // it is current
            continue;
        }
        if (model.IsLacking(id)) CallGuarded(model.OnFailed, std::vector{id});
        KAVSAnalytics::SendGameHandledException(Reason::no_data, id, "missing resource");
    }
    if (model.KavsRequest) model.KavsRequest->OnFinished();
}

engine::Routine ResourceRequests::DownloadEntry(
    ModelPtr model, ResourceResponseModel entry, std::shared_ptr<Download> download)
{
    std::string url = "/" + entry.Url;
    std::string_view reason = "no hosts";
    const auto hosts = m_coordController.CDNs(); // a copy: others may come meanwhile
    for (const std::string& host : hosts)
    {
        url = fmt::format("{}/{}", host, entry.Url);
        const auto answer = NetworkAnswer::Get(m_network, {.Url = url,
                                                              .Priority = model->Priority,
                                                              .TimeOutSeconds = float(model->Timeout),
                                                              .InternetCheck = false});
        co_await answer;
        if (answer->Content && (entry.Crc == 0 || entry.Crc == answer->Content->Crc))
        {
            Keep(*model, entry, answer->Content);
            download->Content = answer->Content;
            co_return;
        }
        reason = answer->Content ? "crc mismatch" : engine::NameOf(answer->Failure.Reason);
    }
    KAVSAnalytics::SendGameHandledException(Reason::download_error, url,
        fmt::format("Error on download file. Cdns queue count is 0. Reason: {} ", reason));
}

void ResourceRequests::Keep(const RequestResourceModel& model, const ResourceResponseModel& entry,
    std::shared_ptr<const DownloadHandler> content)
{
    CachedResourceMetaV2 meta{entry.Etag, std::max(entry.ExpirationTime, 0), "", content->Crc};
    meta.SetLastAccess(engine::Host::Current().WorldClock().UtcNow());
    m_cacheController.CacheResource(entry.ResourceId, {content, &content->Data}, meta,
        [handle = model.KavsRequest](bool isCached)
        {
            if (handle) handle->OnCachedStateChanged(isCached);
        });
}

} // namespace net
