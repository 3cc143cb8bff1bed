#include "net/trvs/TRVSContentProvider.h"

#include "core/RoutineRunner.h"
#include "core/bundles/BundleOpening.h"
#include "net/GuardedCall.h"
#include "net/SafePath.h"
#include "net/trvs/TRVSAnalytics.h"
#include "net/vnetwork/NetworkAnswer.h"

namespace net
{

namespace
{

using Reason = TRVSExceptionReason;

constexpr const char* TRVSFolder = "com.vellmont.trvs";

} // namespace

/// A bundle that is on its way, with all who wait for it. Hosts and the like are those of the first one.
struct TRVSContentProvider::ContentModel
{
    std::string Path;
    std::vector<TRVSContentRequest> Requests;
    std::uint64_t NetworkRequestId = 0;
    engine::RoutineHandle Serving;
    /// The cached copy was called useless meanwhile.
    bool IsInvalidated = false;
    /// Somebody waits for it now: each host has one attempt.
    bool IsHurried = false;
    /// Nothing is left to do.
    bool IsServed = false;
    std::shared_ptr<core::ContentBundle> Bundle;

    const TRVSContentRequest& First() const { return Requests.front(); }
    bool IsSilent() const
    {
        return std::ranges::none_of(Requests, [](const auto& request) { return bool(request.OnSuccess); });
    }
    bool AnyRequestUsesCache() const
    {
        return std::ranges::any_of(Requests, &TRVSContentRequest::CacheAvailable);
    }
};

TRVSContentProvider::TRVSContentProvider(
    VNetwork& network, persistence::FileDataType root, const std::string& subfolder)
    : CacheController(persistence::FileBinaryDataProvider(root, fmt::format("{}/{}", TRVSFolder, subfolder))
                          .GetSaveKey("")),
      m_network(network)
{
}

TRVSContentProvider::~TRVSContentProvider()
{
    for (const auto& [path, model] : m_models)
    {
        model->Serving.Stop();
        m_network.Abort(model->NetworkRequestId);
    }
}

void TRVSContentProvider::RequestContent(const std::string& relativePath, TRVSContentRequest request)
{
    CallGuarded(request.OnRegister, ++m_contentRequestsCreated);
    if (!IsSafePath(relativePath))
    {
        TRVSAnalytics::SendGameHandledException(Reason::invalid_value, relativePath, "no path of a bundle");
        return CallGuarded(request.OnFailed);
    }

    ModelPtr& onItsWay = m_models[relativePath];
    if (onItsWay) return onItsWay->Requests.push_back(std::move(request));

    const auto model = std::make_shared<ContentModel>();
    model->Path = relativePath;
    model->Requests.push_back(std::move(request));
    onItsWay = model;
    model->Serving = core::RoutineRunner::StartCor(Serve(model)); // it may be over already
}

engine::Routine TRVSContentProvider::Serve(ModelPtr model)
{
    if (model->First().CacheAvailable) co_await ServeFromCache(model);
    const std::vector<std::string> hosts = model->First().CdnCollection;
    for (std::size_t i = 0; i < hosts.size() && !model->IsServed; ++i)
        co_await ServeFromHost(model, hosts[i]);

    m_models.erase(model->Path); // callbacks may ask for it anew
    if (model->IsInvalidated && !CacheController.ContentCached(model->Path))
        CacheController.InvalidateCachedFile(model->Path);
    for (const TRVSContentRequest& request : model->Requests)
    {
        if (!model->IsServed)
            CallGuarded(request.OnFailed);
        else if (model->Bundle)
            CallGuarded(request.OnSuccess, model->Bundle);
    }
}

engine::Routine TRVSContentProvider::ServeFromCache(ModelPtr model)
{
    if (!CacheController.ContentCached(model->Path)) co_return;

    const auto file = CacheController.GetContentAbsolutePath(model->Path);
    const auto opening = core::BundleOpening::Begin(file);
    co_await opening;
    model->Bundle = opening.Bundle();
    model->IsServed = model->Bundle != nullptr;
    if (model->IsServed) co_return;

    TRVSAnalytics::SendGameHandledException(
        Reason::read_exception, file, "error on load asset bundle from file");
    CacheController.InvalidateCachedFile(model->Path);
}

engine::Routine TRVSContentProvider::ServeFromHost(ModelPtr model, std::string host)
{
    const auto earlierWork = CacheController.LastWork();
    if (!earlierWork->IsDone) co_await earlierWork; // it may delete the file

    const bool isForFile = model->AnyRequestUsesCache();
    const auto file = CacheController.GetContentAbsolutePath(model->Path);
    const auto answer = Download(*model, host, isForFile);
    co_await answer;
    if (!answer->Content) co_return;

    const std::uint32_t crc = answer->Content->Crc, expectedCrc = model->First().Crc;
    if (crc == 0) co_return; // an empty answer
    if (expectedCrc != 0 && expectedCrc != crc)
    {
        TRVSAnalytics::SendCrcFailed(model->Path, expectedCrc, crc, host);
        if (isForFile) CacheController.InvalidateCachedFile(model->Path);
        co_return;
    }

    const std::shared_ptr<const platform::Bytes> content(answer->Content, &answer->Content->Data);
    bool isCached = isForFile;
    if (!isForFile && model->AnyRequestUsesCache())
    {
        const auto written = CacheController.CacheContent(model->Path, content);
        co_await written;
        isCached = !written->HasFailed;
    }
    if (isCached)
    {
        CacheController.MarkContentCached(model->Path);
        for (const TRVSContentRequest& request : std::vector(model->Requests)) // others may join
            CallGuarded(request.OnCached);
    }
    if (model->IsSilent())
    {
        model->IsServed = true;
        co_return;
    }

    const auto opening =
        isForFile ? core::BundleOpening::Begin(file) : core::BundleOpening::BeginBytes(*content);
    co_await opening;
    model->Bundle = opening.Bundle();
    model->IsServed = model->Bundle != nullptr;
    if (model->IsServed) co_return;
    TRVSAnalytics::SendGameHandledException(
        Reason::read_exception, model->Path, "error on load asset bundle from file");
    CacheController.InvalidateCachedFile(model->Path);
}

std::shared_ptr<const NetworkAnswer> TRVSContentProvider::Download(
    ContentModel& model, const std::string& host, bool isForFile)
{
    const TRVSContentRequest& first = model.First();
    const auto file = CacheController.GetContentAbsolutePath(model.Path);
    const auto answer = NetworkAnswer::Get(m_network,
        {.Url = host + model.Path,
            .DownloadHandlerProvider = isForFile ? VNetworkDownloadHandlerProviders::FileHandlerProvider(file)
                                                 : VNetworkDownloadHandlerProviders::BufferHandlerProvider(),
            .Priority = first.Priority,
            .TimeOutSeconds = first.TimeOutSeconds,
            .InternetCheck = first.InternetCheck,
            .RetryDelays = model.IsHurried ? std::vector<int>() : first.RetryDelays});
    model.NetworkRequestId = answer->RequestId;
    return answer;
}

void TRVSContentProvider::ForceUseLastAttemptRequestContent(const std::string& relativePath)
{
    const auto model = m_models.find(relativePath);
    if (model == m_models.end()) return;

    model->second->IsHurried = true;
    m_network.ForceRunLastAttempt(model->second->NetworkRequestId);
}

void TRVSContentProvider::InvalidateContent(const std::string& relativePath)
{
    if (!IsSafePath(relativePath)) return;

    const auto model = m_models.find(relativePath);
    if (model == m_models.end())
    {
        CacheController.InvalidateCachedFile(relativePath);
        return;
    }
    // Its file may be replaced at this moment.
    CacheController.RemoveCachedContentPath(relativePath);
    model->second->IsInvalidated = true;
}

} // namespace net
