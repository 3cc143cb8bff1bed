#include "modules/daily_challenge/DailyChallengeCacheManager.h"

#include "core/ApplicationUtils.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"

namespace modules::daily_challenge
{

namespace
{

constexpr const char* CacheManagerDataKey = "DailyChallengeCacheManager.Data";
constexpr const char* PackagesFolder = "com.vellmont.dailychallenge";

void Report(DailyChallengeAnalytics::ErrorCode code, const std::error_code& error)
{
    DailyChallengeAnalytics::DailyChallengeError(
        code, error.message(), DailyChallengeAnalytics::ErrorType::os);
}

} // namespace

DailyChallengeCacheManager::DailyChallengeCacheManager(persistence::IDataProvider& dataProvider)
    : m_dataProvider(dataProvider), m_files(PackagesFolder),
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

void DailyChallengeCacheManager::RemoveUnusedCache(const std::vector<std::string>& usedMonths)
{
    const auto isUsed = [&](const std::string& month) { return std::ranges::count(usedMonths, month) > 0; };
    for (const auto& [month, content] : std::exchange(m_data.DailyChallengeContents, {}))
    {
        if (isUsed(month))
            m_data.DailyChallengeContents[month] = content;
        else
            Remove(month);
    }
    for (const auto& [month, update] : std::exchange(m_data.PacksToUpdates, {}))
    {
        if (isUsed(month))
            m_data.PacksToUpdates[month] = update;
        else
            Remove(update.CurrentPackPath);
    }
    SaveData();
}

void DailyChallengeCacheManager::Remove(const std::string& name) const
{
    if (!m_files.IsFile(name)) return;
    if (const auto error = m_files.Remove(name))
        Report(DailyChallengeAnalytics::ErrorCode::DeleteFile, error);
}

void DailyChallengeCacheManager::MigrateTo270()
{
    const auto files = platform::CurrentFiles();
    const auto old = core::ApplicationUtils::PersistentDirectory() / "Vellmont" / PackagesFolder;
    if (!files->IsFolder(old)) return;

    const auto folder = core::ApplicationUtils::OpsResources() / PackagesFolder;
    platform::MakeFolders(*files, folder);
    for (const std::string& package : files->List(old))
        files->Rename(old / package, folder / package); // one that stays behind is fetched again
    platform::RemoveAll(*files, old);
}

void DailyChallengeCacheManager::SaveData()
{
    m_dataProvider.SetValue(CacheManagerDataKey, m_data);
}

} // namespace modules::daily_challenge
