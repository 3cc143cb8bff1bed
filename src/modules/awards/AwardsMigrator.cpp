#include "modules/awards/AwardsMigrator.h"

#include "core/ApplicationUtils.h"
#include "modules/awards/AwardsAnalytics.h"

#include <fmt/format.h>

namespace modules::awards
{

namespace
{

constexpr const char* FirstVersionWithIds = "1.6.0";

void Report(const std::optional<std::string>& object, const std::string& message)
{
    AwardsAnalytics::SendGameHandledException(
        "Awards.MigrateTo200", AwardsAnalytics::GameHandledException::invalid_value, object, message);
}

bool IsTakenOver(const LegacyAward& award)
{
    return !award.id.empty() && award.state == AwardState::Accepted;
}

void CopyLegacy(const LegacyAward& legacy, std::uint32_t id, AwardType type, AwardModel& award)
{
    award.AwardId = id;
    award.Type = type;
    award.State = legacy.state;
    award.ReceivedTimestamp = std::uint64_t(
        core::ToUnixTimestamp64(core::FromSecondsPrecision(legacy.received_timestamp, core::VTime::Now())));
    award.IsWatched = legacy.is_watched;
    award.IsSyncRequired = true;
}

} // namespace

void AwardsMigrator::Actualize(
    const persistence::IDataProvider& dataProvider, std::function<void()> onActualized)
{
    m_onActualized = std::move(onActualized);
    if (m_data.Data.IsDataMigratedToAwardsApi) return m_onActualized();

    m_legacy = dataProvider.GetValue(AwardsManagerData::Key, AwardsManagerData());
    const std::string version = m_legacy.VersionStr.empty() ? "0.0" : m_legacy.VersionStr;
    if (core::ApplicationUtils::CompareVersions(version, FirstVersionWithIds) > 0)
        for (AwardChallenge& award : m_legacy.MedalsChallenges)
            award.id = AwardChallenge::IdOf(award.Year, award.Month);
    std::erase_if(m_legacy.MedalsChallenges, std::not_fn(IsTakenOver));
    std::erase_if(m_legacy.MedalsEvents, std::not_fn(IsTakenOver));

    Array<std::string> ids;
    for (const LegacyAward& award : m_legacy.MedalsChallenges)
        ids.push_back(award.id);
    for (const LegacyAward& award : m_legacy.MedalsEvents)
        ids.push_back(award.id);
    if (ids.empty()) return Finish();

    m_isAsking = true;
    m_backend.Migrate(std::move(ids),
        [this](const AwardsAnswer& answer)
        {
            m_isAsking = false;
            const auto known = answer.Read<AwardsMigrationResponseModel>();
            if (!known) return;
            Take(known->awards);
            Finish();
        });
}

void AwardsMigrator::ActualizeAgain(const persistence::IDataProvider& dataProvider)
{
    if (m_isAsking)
        m_more = &dataProvider;
    else
        Actualize(dataProvider, std::move(m_onActualized));
}

void AwardsMigrator::Take(const Array<AwardsMigrationResponseAwardModel>& known)
{
    Dictionary<std::string, std::uint32_t> ids;
    for (const AwardsMigrationResponseAwardModel& award : known)
        if (award.award_id != 0) ids[award.legacy_award_id] = award.award_id;

    const auto take = [&](const auto& legacy, AwardType type, auto& awards)
    {
        const std::uint32_t* id = ids.Find(legacy.id);
        if (!id) return Report(legacy.id, "missing award");
        if (std::ranges::find(awards, *id, &AwardModel::AwardId) != awards.end()) return;
        CopyLegacy(legacy, *id, type, awards.emplace_back());
        if constexpr (std::is_same_v<decltype(legacy), const AwardChallenge&>)
        {
            awards.back().RequiredValue = legacy.RequiredValue;
            awards.back().CurrentValue = legacy.CurrentValue;
        }
    };
    for (const AwardChallenge& award : m_legacy.MedalsChallenges)
        take(award, AwardType::Challenge, m_data.Data.ChallengeModels);
    for (const LegacyAward& award : m_legacy.MedalsEvents)
        take(award, AwardType::Event, m_data.Data.EventModels);
}

void AwardsMigrator::Finish()
{
    m_legacy = {};
    m_data.Data.VersionStr = AwardsAnalytics::ModuleVersion;
    const persistence::IDataProvider* more = std::exchange(m_more, nullptr);
    m_data.Data.IsDataMigratedToAwardsApi = !more;
    m_data.Save();
    more ? ActualizeAgain(*more) : m_onActualized();
}

} // namespace modules::awards
