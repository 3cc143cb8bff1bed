#pragma once

#include "core/bundles/ContentBundle.h"
#include "net/trvs/TRVSCacheController.h"
#include "net/vnetwork/NetworkAnswer.h"
#include "persistence/providers/FileBinaryDataProvider.h"

namespace net
{

/// What a caller wants of a bundle.
struct TRVSContentRequest
{
    /// With the number of the request, inside the call.
    std::function<void(std::uint64_t requestId)> OnRegister;
    /// Without it the bundle is only cached. Several callers get the same one.
    std::function<void(const std::shared_ptr<core::ContentBundle>&)> OnSuccess;
    std::function<void()> OnFailed;
    /// CRC-32 of the bundle's bytes; 0 is no check.
    std::uint32_t Crc = 0;
    /// Asked in this order; each ends with "/".
    std::vector<std::string> CdnCollection;
    /// When a download has been cached.
    std::function<void()> OnCached;
    float TimeOutSeconds = 0;
    int Priority = 0;
    bool CacheAvailable = true;
    bool InternetCheck = true;
    std::vector<int> RetryDelays = VNetworkRequestModel::DefaultDelays;
};

/// Delivers content bundles by their paths: from the disk, or from the first host that has a whole one.
/// Whoever asks for a bundle that is on its way shares its download.
class TRVSContentProvider
{
public:
    TRVSContentProvider(VNetwork& network, persistence::FileDataType root, const std::string& subfolder);
    virtual ~TRVSContentProvider();
    TRVSContentProvider(const TRVSContentProvider&) = delete;
    TRVSContentProvider& operator=(const TRVSContentProvider&) = delete;

    /// Ends in `OnSuccess` or `OnFailed`.
    virtual void RequestContent(const std::string& relativePath, TRVSContentRequest request);
    /// Who caches a bundle ahead has time; now somebody waits for it. The next attempt is the last one at its
    /// host, and each further host has one.
    virtual void ForceUseLastAttemptRequestContent(const std::string& relativePath);
    /// The cached file is of no use.
    virtual void InvalidateContent(const std::string& relativePath);

    TRVSCacheController CacheController;

private:
    struct ContentModel;
    using ModelPtr = std::shared_ptr<ContentModel>;

    engine::Routine Serve(ModelPtr model);
    engine::Routine ServeFromCache(ModelPtr model);
    engine::Routine ServeFromHost(ModelPtr model, std::string host);
    std::shared_ptr<const NetworkAnswer> Download(
        ContentModel& model, const std::string& host, bool isForFile);

    VNetwork& m_network;
    std::uint64_t m_contentRequestsCreated = 0;
    std::map<std::string, ModelPtr> m_models; ///< of all that is on its way, by its path
};

} // namespace net
