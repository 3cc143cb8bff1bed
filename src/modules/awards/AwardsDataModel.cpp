#include "modules/awards/AwardsDataModel.h"

namespace modules::awards
{

namespace
{

template <class Award>
Award* FindAward(std::vector<Award>& awards, std::uint32_t id)
{
    const auto found = std::ranges::find(awards, id, &AwardModel::AwardId);
    return found == awards.end() ? nullptr : &*found;
}

template <class Award>
Award& AddAward(std::vector<Award>& awards, const ClaimAwardModel& claimed, AwardState state)
{
    Award& award = awards.emplace_back();
    award.AwardId = claimed.AwardId;
    award.Type = claimed.Type;
    award.State = state;
    award.ReceivedTimestamp = claimed.ReceivedTime;
    award.IsWatched = claimed.IsWatched;
    award.IsSyncRequired = claimed.IsSyncRequired;
    return award;
}

} // namespace

engine::DateTime AwardModel::ReceivedDate() const
{
    constexpr std::uint64_t LastSecond =
        (engine::DateTime::MaxTicks - engine::DateTime::UnixEpochTicks) / engine::DateTime::TicksPerSecond;
    return core::FromUnixTimestamp64(ReceivedTimestamp <= LastSecond ? std::int64_t(ReceivedTimestamp) : 0);
}

AwardChallengeModel* AwardsDataModel::FindChallenge(std::uint32_t id)
{
    return FindAward(ChallengeModels, id);
}

AwardEventModel* AwardsDataModel::FindEvent(std::uint32_t id)
{
    return FindAward(EventModels, id);
}

AwardModel* AwardsDataModel::Claim(const ClaimAwardModel& claimed)
{
    if (claimed.Type == AwardType::Challenge)
        return FindChallenge(claimed.AwardId) ? nullptr
                                              : &AddAward(ChallengeModels, claimed, AwardState::Locked);
    if (claimed.Type != AwardType::Event) return nullptr;

    AwardEventModel* award = FindEvent(claimed.AwardId);
    if (!award)
        award = &AddAward(EventModels, claimed, AwardState::Accepted);
    else if (claimed.AdditionalParams.Count() <= award->AdditionalParams.Count())
        return nullptr;
    award->AdditionalParams = claimed.AdditionalParams;
    award->IsSyncRequired = claimed.IsSyncRequired;
    return award;
}

AwardModel* AwardsDataModel::SetProgress(const ChallengeAwardValueModel& progress, bool isSeen)
{
    AwardChallengeModel* award = FindChallenge(progress.AwardId);
    if (!award) return nullptr;

    const bool isFull = award->CurrentValue == award->RequiredValue;
    if (award->State == AwardState::Accepted && isFull) return nullptr;
    if (award->CurrentValue == progress.CurrentValue && award->RequiredValue == progress.RequiredValue)
        return nullptr;

    if (progress.CurrentValue == progress.RequiredValue && award->State != AwardState::Accepted)
    {
        award->State = AwardState::Accepted;
        award->ReceivedTimestamp = std::uint64_t(core::ToUnixTimestamp64(core::VTime::Now()));
        award->IsSyncRequired = true;
        award->IsWatched = isSeen || isFull; // one that was never seen in progress isn't told of
    }
    award->RequiredValue = progress.RequiredValue;
    award->CurrentValue = progress.CurrentValue;
    return award;
}

} // namespace modules::awards
