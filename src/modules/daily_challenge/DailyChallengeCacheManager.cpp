#include "modules/daily_challenge/DailyChallengeCacheManager.h"

#include "modules/daily_challenge/DailyChallengeAnalytics.h"

namespace modules::daily_challenge
{

namespace
{

constexpr const char* CacheManagerDataKey = "DailyChallengeCacheManager.Data";

void Report(DailyChallengeAnalytics::ErrorCode code, const std::error_code& error)
{
    DailyChallengeAnalytics::DailyChallengeError(
        code, error.message(), DailyChallengeAnalytics::ErrorType::os);
}

} // namespace

DailyChallengeCacheManager::DailyChallengeCacheManager(persistence::IDataProvider& dataProvider)
    : m_dataProvider(dataProvider), m_files("com.vellmont.dailychallenge"),
      m_data(dataProvider.GetValue(CacheManagerDataKey, CacheManagerData()))
{
}

bool DailyChallengeCacheManager::IsPackExist(const std::string& month) const
{
    return m_data.DailyChallengeContents.Contains(month) && m_files.IsFile(month);
}

std::optional<std::string> DailyChallengeCacheManager::GetVersion(const std::string& month) const
{
    if (!IsPackExist(month)) return {};
    return m_data.DailyChallengeContents.Find(month)->updated_at;
}

bool DailyChallengeCacheManager::SaveToCache(const DailyChallengeContent& content)
{
    if (const auto error = m_files.PutInUse(NameOf(content), content.date))
    {
        Report(DailyChallengeAnalytics::ErrorCode::WriteToFile, error);
        return false;
    }
    m_data.DailyChallengeContents[content.date] = content;
    SaveData();
    return true;
}

void DailyChallengeCacheManager::AddToUpdate(const DailyChallengeContent& content)
{
    m_data.PacksToUpdates[content.date] = {
        content.date, NameOf(content), content.updated_at, content.dc_path, content.award_id};
    SaveData();
}

void DailyChallengeCacheManager::ApplyPackagesUpdate()
{
    if (m_data.PacksToUpdates.IsEmpty()) return;

    for (const auto& [month, update] : m_data.PacksToUpdates)
    {
        if (!m_files.IsFile(update.CurrentPackPath)) continue;

        if (const auto error = m_files.PutInUse(update.CurrentPackPath, update.OriginalPackPath))
            Report(DailyChallengeAnalytics::ErrorCode::ApplyUpdates, error);
        else
            m_data.DailyChallengeContents[month] = {month, update.DcPath, update.UpdatedAt, update.AwardId};
    }
    m_data.PacksToUpdates.Clear();
    SaveData();
}

void DailyChallengeCacheManager::SaveData()
{
    m_dataProvider.SetValue(CacheManagerDataKey, m_data);
}

} // namespace modules::daily_challenge
