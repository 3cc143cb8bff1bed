#include "modules/awards/AwardsBackendController.h"

#include "net/GuardedCall.h"
#include "net/ServiceLinks.h"

namespace modules::awards
{

namespace
{

constexpr float AwardsTimeOutSeconds = 30;

template <class Model>
platform::Bytes ToBytes(const Model& model)
{
    platform::Bytes bytes;
    const persistence::Outcome written = persistence::SerializeContainer(model, bytes);
    return written ? bytes : platform::Bytes(); // which is refused
}

} // namespace

AwardsBackendController::AwardsBackendController(
    net::VNetwork& network, const native_bridge::IVellAbController& groups)
    : m_network(network), m_groups(groups), m_awardsUrl(net::ServiceLinks::Find("awards")),
      m_profileUrl(net::ServiceLinks::Find("profile") + "awards")
{
}

void AwardsBackendController::GetAwardMetas(
    const std::string& language, const std::string& etag, OnAnswer onAnswer)
{
    net::RequestHeaders headers = {{"accept-language", language}};
    if (!etag.empty()) headers.Add("If-None-Match", etag);
    const auto groups = m_groups.ActualGroups();
    AwardsCatalogRequestModel request;
    request.ab.assign(groups.begin(), groups.end());
    m_catalogRequest = Ask("awards", headers, ToBytes(request), std::move(onAnswer));
}

void AwardsBackendController::Migrate(Array<std::string> legacyAwardIds, OnAnswer onAnswer)
{
    Ask("migrate", {}, ToBytes(AwardsMigrationRequestModel{std::move(legacyAwardIds)}), std::move(onAnswer));
}

std::uint64_t AwardsBackendController::Ask(
    const std::string& name, const net::RequestHeaders& headers, platform::Bytes body, OnAnswer onAnswer)
{
    if (m_awardsServerFault)
    {
        onAnswer({.Status = *m_awardsServerFault});
        return 0;
    }
    return Send(&net::VNetwork::Post, m_awardsUrl + name, headers, std::move(body),
        [this, onAnswer = std::move(onAnswer)](const AwardsAnswer& answer)
        {
            if (answer.Status >= 500 && answer.Status < 600) m_awardsServerFault = answer.Status;
            onAnswer(answer);
        });
}

void AwardsBackendController::GetUserAwards(std::int64_t timestamp, OnAnswer onAnswer)
{
    net::RequestHeaders headers;
    if (timestamp > 0) headers.Add("x-vell-from", std::to_string(timestamp));
    m_network.Abort(m_userAwardsRequest);
    m_userAwardsRequest = Send(&net::VNetwork::Get, m_profileUrl, headers, {}, std::move(onAnswer));
}

void AwardsBackendController::PostUserClaimedAwards(Array<UserClaimedAwardModel> awards, OnPosted onPosted)
{
    const auto isOnItsWay = [this](const UserClaimedAwardModel& award)
    {
        return std::ranges::any_of(m_posts, [&](const auto& post)
            { return std::ranges::find(post.UserAwards, award) != post.UserAwards.end(); });
    };
    std::erase_if(awards, isOnItsWay);
    if (awards.empty()) return;

    m_posts.push_back({std::move(awards), std::move(onPosted)});
    if (m_posts.size() == 1) PostNext();
}

void AwardsBackendController::PostNext()
{
    Send(&net::VNetwork::Post, m_profileUrl, {}, ToBytes(UserClaimedAwardsModel{m_posts.front().UserAwards}),
        [this](const AwardsAnswer& answer)
        {
            if (const auto taken = answer.Read<UserClaimedAwardsModel>())
                net::CallGuarded(m_posts.front().OnSuccess, taken->awards);
            m_posts.pop_front();
            if (!m_posts.empty()) PostNext();
        });
}

std::uint64_t AwardsBackendController::Send(Method method, const std::string& url,
    const net::RequestHeaders& headers, platform::Bytes body, OnAnswer onAnswer)
{
    const auto answer = [isThere = std::weak_ptr(m_isThere), onAnswer](const AwardsAnswer& answer)
    {
        if (!isThere.expired()) onAnswer(answer);
    };
    net::RequestHeaders all = headers;
    all.Add("Content-Type", "application/octet-stream");
    return (m_network.*method)({.Url = url,
        .Headers = std::move(all),
        .Data = std::move(body),
        .TimeOutSeconds = AwardsTimeOutSeconds,
        .OnSuccess =
            [answer](const net::VNetworkRequestSucceedResult& result)
        {
            const auto etag = result.ResponseHeaders.find("x-vell-etag");
            answer({result.ResponseCode, etag == result.ResponseHeaders.end() ? "" : etag->second,
                result.DownloadHandler});
        },
        .OnFailed = [answer](const net::VNetworkRequestFailedResult& result)
        { answer({.Status = result.ResponseCode}); },
        .DisposeDownloadHandlerAfterSuccess = false});
}

} // namespace modules::awards
