#pragma once

#include "modules/common/ContentRequests.h"
#include "modules/daily_challenge/DailyChallengeSettings.h"
#include "modules/daily_challenge/packages/DailyChallengeContent.h"
#include "native_bridge/IVellAbController.h"
#include "native_bridge/IVellAppController.h"

namespace modules::daily_challenge
{

/// Asks the content service, once for each call, and never calls back inside it. Nobody is called back when
/// it has ended. Lists come with a hash; whoever hands it back gets no list while it is still the same.
class DailyChallengeBackendApi
{
public:
    using OnError = common::ContentRequests::OnError;
    template <class T>
    using OnList = std::function<void(std::optional<std::vector<T>> list, const std::string& hash)>;

    DailyChallengeBackendApi(const DailyChallengeSettings& settings,
        const native_bridge::IVellAppController& app, const native_bridge::IVellAbController& groups)
        : m_settings(settings), m_app(app), m_groups(groups)
    {
    }

    /// None when the service can't tell.
    void RequestServerTime(const std::string& service, std::function<void(std::optional<ServerTime>)> onDone);
    /// The mirrors' addresses.
    void RequestCdn(const std::string& service, const std::string& previousHash, OnError onError,
        OnList<std::string> onDone);
    /// The packages of the months from one key to the other.
    void RequestContent(const std::string& service, const std::string& previousHash, const std::string& from,
        const std::string& to, OnError onError, OnList<DailyChallengeContent> onDone);
    /// The package goes into the file. The caller watches it.
    platform::WebRequest RequestResource(
        const std::string& mirror, const std::string& path, const std::filesystem::path& file);

private:
    platform::WebRequest Make(const std::string& base, const std::string& path) const;

    const DailyChallengeSettings& m_settings;
    const native_bridge::IVellAppController& m_app;
    const native_bridge::IVellAbController& m_groups;
    common::ContentRequests m_requests;
};

} // namespace modules::daily_challenge
