#pragma once

#include "modules/awards/LegacyAwards.h"
#include "modules/awards/UserAwards.h"
#include "native_bridge/IVellAbController.h"
#include "net/vnetwork/VNetwork.h"
#include "persistence/records/Container.h"

namespace modules::awards
{

/// What has come of a request.
struct AwardsAnswer
{
    std::int64_t Status = -1; ///< when there was one
    std::string ETag;
    std::shared_ptr<const net::DownloadHandler> Content; ///< none after a failure

    bool IsNotModified() const { return Content && Status == 304; }
    template <class Model>
    std::optional<Model> Read() const
    {
        std::optional<Model> model(std::in_place);
        if (!Content || Content->Data.empty() || !persistence::DeserializeContainer(Content->Data, *model))
            model.reset();
        return model;
    }
};

/// Asks the awards server, and the one that holds the player's profile. Each request is answered once, those
/// that can't be sent inside the call. Nobody is called back when it has ended.
class AwardsBackendController
{
public:
    using OnAnswer = std::function<void(const AwardsAnswer&)>;
    using OnPosted = std::function<void(const Array<UserClaimedAwardModel>& taken)>;

    AwardsBackendController(net::VNetwork& network, const native_bridge::IVellAbController& groups);
    AwardsBackendController(const AwardsBackendController&) = delete;
    AwardsBackendController& operator=(const AwardsBackendController&) = delete;

    /// The catalogue in that language; 304 while the tag still stands for it.
    void GetAwardMetas(const std::string& language, const std::string& etag, OnAnswer onAnswer);
    /// Somebody waits for it: the next attempt is the last one.
    void ForceLastAttemptGetAwardMetas() { m_network.ForceRunLastAttempt(m_catalogRequest); }
    /// Also when the awards server has failed before.
    void TryAwardsServerAgain() { m_awardsServerFault.reset(); }

    /// Which awards older versions meant.
    void Migrate(Array<std::string> legacyAwardIds, OnAnswer onAnswer);

    /// The player's awards; 304 when nothing has changed since that mark. In the place of a request that is
    /// under way.
    void GetUserAwards(std::int64_t timestamp, OnAnswer onAnswer);
    /// One post after the other. What is on its way already isn't sent a second time.
    void PostUserClaimedAwards(Array<UserClaimedAwardModel> awards, OnPosted onPosted);

private:
    struct UserProfilePostRequestData
    {
        Array<UserClaimedAwardModel> UserAwards;
        OnPosted OnSuccess;
    };
    using Method = std::uint64_t (net::VNetwork::*)(net::VNetworkRequestModel);

    /// A request to the awards server.
    std::uint64_t Ask(
        const std::string& name, const net::RequestHeaders& headers, platform::Bytes body, OnAnswer onAnswer);
    std::uint64_t Send(Method method, const std::string& url, const net::RequestHeaders& headers,
        platform::Bytes body, OnAnswer onAnswer);
    void PostNext();

    net::VNetwork& m_network;
    const native_bridge::IVellAbController& m_groups;
    std::string m_awardsUrl;
    std::string m_profileUrl;
    /// The status with which the awards server has failed. It is left alone until a new session, or
    /// until the player asks.
    std::optional<std::int64_t> m_awardsServerFault;
    std::uint64_t m_catalogRequest = 0;
    std::uint64_t m_userAwardsRequest = 0;
    std::deque<UserProfilePostRequestData> m_posts; ///< the first one is on its way
    /// Nobody is called back without it.
    std::shared_ptr<const bool> m_isThere = std::make_shared<bool>(true);
};

} // namespace modules::awards
