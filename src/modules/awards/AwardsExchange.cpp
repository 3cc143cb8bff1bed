#include "modules/awards/AwardsAnalytics.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/AwardsSyncData.h"
#include "persistence/records/Container.h"

// What the manager hands to other devices and versions, and takes from them.

namespace modules::awards
{

using Reason = AwardsAnalytics::GameHandledException;

int AwardsManager::GetAwardsCountByType(std::string_view type) const
{
    const auto isCounted = [&](const AwardModel& award)
    {
        const AwardsCatalogAwardMetaModel* meta = Catalog.ProvideMeta(award.AwardId);
        return award.State == AwardState::Accepted && meta && meta->type == type;
    };
    return int(std::ranges::count_if(m_data.Data.ChallengeModels, isCounted) +
               std::ranges::count_if(m_data.Data.EventModels, isCounted));
}

void AwardsManager::Clear()
{
    const bool isNews = m_data.Data.TotalUnwatched != 0;
    m_data.Clear();
    AwardsCountChanged.Raise();
    if (isNews) UnwatchedCountChanged.Raise();
}

platform::Bytes AwardsManager::GetSyncData() const
{
    AwardsSyncData won;
    for (const AwardChallengeModel& award : m_data.Data.ChallengeModels)
        if (award.RequiredValue > 0 && award.CurrentValue >= award.RequiredValue)
            won.ChallengeAwardsDict[award.AwardId] = award.ReceivedTimestamp;
    for (const AwardEventModel& award : m_data.Data.EventModels)
        if (award.State == AwardState::Accepted) won.EventAwardsDict[award.AwardId] = award.ReceivedTimestamp;
    platform::Bytes bytes;
    if (persistence::SerializeContainer(won, bytes)) return bytes;

    AwardsAnalytics::SendGameHandledException("GetSyncData", Reason::serialize_error);
    return {};
}

bool AwardsManager::SetSyncData(platform::BytesView bytes)
{
    if (bytes.empty() || !m_data.Data.IsDataMigratedToAwardsApi) return false;

    AwardsSyncData won;
    if (!persistence::DeserializeContainer(bytes, won))
    {
        AwardsAnalytics::SendGameHandledException("SetSyncData", Reason::parse_error);
        return false;
    }
    std::vector<std::uint32_t> ids;
    const auto claim = [&](const auto& awards, AwardType type)
    {
        for (const auto& [id, time] : awards)
        {
            m_data.Data.Claim({.AwardId = id, .Type = type, .ReceivedTime = time, .IsWatched = true});
            constexpr bool IsSeen = true;
            if (type == AwardType::Challenge) m_data.Data.SetProgress({id, 1, 1}, IsSeen);
            ids.push_back(id);
        }
    };
    claim(won.ChallengeAwardsDict, AwardType::Challenge);
    claim(won.EventAwardsDict, AwardType::Event);
    m_data.Save();
    m_user.OnUserClaimedAwards(ids);
    AwardsCountChanged.Raise();
    return true;
}

std::vector<AwardEvent> AwardsManager::GetLegacyAwards(const persistence::IDataProvider& dataProvider)
{
    return dataProvider.GetValue(AwardsManagerData::Key, AwardsManagerData()).MedalsEvents;
}

void AwardsManager::SetLegacyAwards(persistence::IDataProvider& dataProvider, std::vector<AwardEvent> awards)
{
    if (!dataProvider.HasKey(AwardsManagerData::Key)) return;

    auto stored = dataProvider.GetValue(AwardsManagerData::Key, AwardsManagerData());
    stored.MedalsEvents = std::move(awards);
    dataProvider.SetValue(AwardsManagerData::Key, stored);
}

void AwardsManager::MigrateSyncEventAwardsData(const std::vector<AwardEvent>& awards)
{
    auto stored = m_dataProvider.GetValue(AwardsManagerData::Key, AwardsManagerData());
    const std::size_t count = stored.MedalsEvents.size();
    for (const AwardEvent& award : awards)
    {
        if (std::ranges::find(stored.MedalsEvents, award.id, &AwardEvent::id) != stored.MedalsEvents.end())
            continue;
        AwardEvent& added = stored.MedalsEvents.emplace_back(award);
        added.award_type = AwardType::Event;
        added.state = AwardState::Accepted;
        added.is_watched = true;
        added.is_migrated = false;
    }
    if (stored.MedalsEvents.size() != count) TakeOver(stored);
}

void AwardsManager::TakeOver(const AwardsManagerData& legacy)
{
    AwardsManagerData stored = legacy;
    stored.IsMigratedTo200 = false;
    m_data.Data.IsDataMigratedToAwardsApi = false;
    m_dataProvider.SetValue(AwardsManagerData::Key, stored);
    m_data.Save();
    m_migrator.ActualizeAgain(m_dataProvider);
}

bool AwardsManager::ChallengeAwardProgressChangedForCustomChallengeAwards(int year, int month, int progress)
{
    const auto lastDay = std::chrono::year(year) / month / std::chrono::last;
    if (!lastDay.ok()) return false;

    const int days = int(unsigned(lastDay.day()));
    progress = std::min(progress, days);
    auto stored = m_dataProvider.GetValue(AwardsManagerData::Key, AwardsManagerData());
    const std::string id = AwardChallenge::IdOf(year, month);
    auto cup = std::ranges::find(stored.MedalsChallenges, id, &AwardChallenge::id);
    if (cup == stored.MedalsChallenges.end())
    {
        AwardChallenge added;
        added.id = id;
        added.award_type = AwardType::Challenge;
        added.RequiredValue = days;
        added.Month = month;
        added.Year = year;
        cup = stored.MedalsChallenges.insert(cup, added);
    }
    else if (cup->CurrentValue == progress)
        return false;

    cup->CurrentValue = progress;
    if (progress >= cup->RequiredValue)
    {
        cup->state = AwardState::Accepted;
        cup->received_timestamp = core::ToSecondsPrecision(core::VTime::Now());
        TakeOver(stored);
        return true;
    }
    cup->state = AwardState::Locked;
    cup->is_watched = false;
    m_dataProvider.SetValue(AwardsManagerData::Key, stored);
    return true;
}

void AwardsManager::MigrateSyncEventAwardsData(const std::map<std::string, std::uint64_t>& awards)
{
    std::vector<AwardEvent> medals;
    for (const auto& [id, time] : awards)
    {
        AwardEvent& medal = medals.emplace_back();
        medal.id = id;
        medal.received_timestamp =
            core::ToSecondsPrecision(AwardModel{.ReceivedTimestamp = time}.ReceivedDate());
    }
    MigrateSyncEventAwardsData(medals);
}

} // namespace modules::awards
