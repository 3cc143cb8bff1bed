#pragma once

#include "modules/common/ContentRequests.h"
#include "modules/liveops/LiveOpsConfig.h"

namespace modules::liveops
{

/// Asks the server for events, and for the mirrors that packages come from. Each call is answered once,
/// later. What comes with a hash is only sent again when it has changed, as far as the server can tell.
class LiveOpsSubControllerBackendApi
{
public:
    using OnError = common::ContentRequests::OnError;
    /// None when what the caller has is still right.
    template <class T>
    using OnComplete = std::function<void(std::optional<T>, const std::string& hash)>;
    using Mirrors = std::vector<std::string>;

    /// By which the server knows the game.
    explicit LiveOpsSubControllerBackendApi(int appId) : m_appId(appId) {}

    struct EventsQuery
    {
        int CurrentEventId = -1; ///< goes on being offered
        std::string Group;       ///< of the test about events; may be empty
        std::string BannerType;
    };

    void RequestConfig(const EventsQuery& query, const std::string& hash, OnError onError,
        OnComplete<LiveOpsConfig> onComplete);
    void RequestCdn(const std::string& hash, OnError onError, OnComplete<Mirrors> onComplete);
    /// Into a file.
    platform::WebRequest RequestResource(
        const std::string& url, const std::filesystem::path& file, common::ContentRequests::OnDone onDone);

private:
    int m_appId;
    common::ContentRequests m_requests;
};

} // namespace modules::liveops
