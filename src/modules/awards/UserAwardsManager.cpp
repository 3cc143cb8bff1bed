#include "modules/awards/UserAwardsManager.h"

#include "core/RoutineRunner.h"

namespace modules::awards
{

namespace
{

std::vector<std::uint32_t> AllAwardIds(const AwardsDataModel& data)
{
    std::vector<std::uint32_t> ids;
    for (const AwardChallengeModel& award : data.ChallengeModels)
        ids.push_back(award.AwardId);
    for (const AwardEventModel& award : data.EventModels)
        ids.push_back(award.AwardId);
    return ids;
}

} // namespace

UserAwardsManager::UserAwardsManager(
    AwardsBackendController& backend, AwardsDataManager& data, const native_bridge::IVellAppController& app)
    : m_backend(backend), m_data(data), m_app(app)
{
}

void UserAwardsManager::SyncAwards()
{
    m_sync.Stop();
    m_sync = core::RoutineRunner::StartCor(AskWhenPlayerIsKnown());
}

engine::Routine UserAwardsManager::AskWhenPlayerIsKnown()
{
    while (m_app.Vuid().empty())
        co_await engine::RealSeconds(1);

    m_backend.GetUserAwards(m_data.GetUserAwardsRequestTimestamp(),
        [this](const AwardsAnswer& answer)
        {
            if (answer.IsNotModified())
                OnUserClaimedAwards(AllAwardIds(m_data.Data));
            else if (const auto received = answer.Read<UserAwardsResponseModel>())
                OnUserAwardsReceived(*received);
        });
}

void UserAwardsManager::OnUserAwardsReceived(const UserAwardsResponseModel& received)
{
    const std::vector<std::uint32_t> known = AllAwardIds(m_data.Data);
    bool isChanged = false;
    for (const UserAwardsResponseAwardModel& award : received.awards)
        isChanged |= SyncRemoteAwardToLocal(award);
    if (!isChanged || m_data.Save()) m_data.SetUserAwardsRequestTimestamp(received.timestamp);
    OnUserClaimedAwards(known);
    if (isChanged) AwardsReceived.Raise();
}

bool UserAwardsManager::SyncRemoteAwardToLocal(const UserAwardsResponseAwardModel& award)
{
    if (award.id == 0) return false;

    AwardsDataModel& data = m_data.Data;
    const bool isCup = award.type == "dc";
    bool isChanged = false;
    if (!data.FindChallenge(award.id) && !data.FindEvent(award.id))
        isChanged = data.Claim({.AwardId = award.id,
            .Type = isCup ? AwardType::Challenge : AwardType::Event,
            .IsSyncRequired = false,
            .AdditionalParams = award.additional_params,
            .ReceivedTime = award.obtained_at,
            .IsWatched = true});
    constexpr bool IsSeen = true;
    if (isCup && data.SetProgress({award.id, 1, 1}, IsSeen)) isChanged = true;
    return isChanged;
}

void UserAwardsManager::OnUserClaimedAwards(const std::vector<std::uint32_t>& ids)
{
    Array<UserClaimedAwardModel> claimed;
    const auto add = [&](const AwardModel* award)
    {
        if (award && award->IsSyncRequired) claimed.push_back(ToClaimed(*award));
    };
    for (const std::uint32_t id : ids)
    {
        add(m_data.Data.FindChallenge(id));
        add(m_data.Data.FindEvent(id));
    }
    if (claimed.empty()) return;

    m_backend.PostUserClaimedAwards(claimed, [this, claimed](const Array<UserClaimedAwardModel>& taken)
        { OnSuccessPostUserClaimedAwards(claimed, taken); });
}

UserClaimedAwardModel UserAwardsManager::ToClaimed(const AwardModel& award) const
{
    const AwardEventModel* medal =
        award.Type == AwardType::Event ? m_data.Data.FindEvent(award.AwardId) : nullptr;
    return {award.AwardId, award.ReceivedTimestamp, medal ? medal->AdditionalParams : AdditionalParams()};
}

void UserAwardsManager::OnSuccessPostUserClaimedAwards(
    const Array<UserClaimedAwardModel>& told, const Array<UserClaimedAwardModel>& taken)
{
    bool isChanged = false;
    const auto confirm = [&](AwardModel* award)
    {
        // It may have got more parameters meanwhile.
        if (!award || !award->IsSyncRequired || std::ranges::find(told, ToClaimed(*award)) == told.end())
            return;
        award->IsSyncRequired = false;
        isChanged = true;
    };
    for (const UserClaimedAwardModel& award : taken)
    {
        confirm(m_data.Data.FindEvent(award.id));
        confirm(m_data.Data.FindChallenge(award.id));
    }
    if (isChanged) m_data.Save();
}

} // namespace modules::awards
