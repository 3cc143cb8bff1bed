#include "modules/daily_challenge/packages/DailyPackages.h"

#include "core/ApplicationUtils.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"

namespace modules::daily_challenge
{

namespace
{

constexpr const char* PackagesKey = "DailyChallengeCacheManager.Data";
constexpr const char* PackagesFolder = "com.vellmont.dailychallenge";

struct PackToUpdate
{
    std::string OriginalPackPath;
    std::string CurrentPackPath;
    std::string UpdatedAt;
    std::string DcPath;
    std::uint32_t AwardId = 0;

    using Fields = std::tuple<persistence::Member<&PackToUpdate::OriginalPackPath>,
        persistence::Member<&PackToUpdate::CurrentPackPath>, persistence::Member<&PackToUpdate::UpdatedAt>,
        persistence::Member<&PackToUpdate::DcPath>, persistence::Member<&PackToUpdate::AwardId>>;
};

struct CacheManagerData
{
    persistence::Dictionary<std::string, DailyChallengeContent> DailyChallengeContents;
    persistence::Dictionary<std::string, PackToUpdate> PacksToUpdates;

    using Fields = std::tuple<persistence::Member<&CacheManagerData::DailyChallengeContents>,
        persistence::Member<&CacheManagerData::PacksToUpdates>>;
};

DailyPackages::Versions FromRecord(const CacheManagerData& record)
{
    DailyPackages::Versions versions{record.DailyChallengeContents, {}};
    for (const auto& [month, update] : record.PacksToUpdates)
        versions.Waiting[month] = {month, update.DcPath, update.UpdatedAt, update.AwardId};
    return versions;
}

CacheManagerData ToRecord(const DailyPackages::Versions& versions)
{
    CacheManagerData record{versions.InUse, {}};
    for (const auto& [month, info] : versions.Waiting)
        record.PacksToUpdates[month] = {month, common::PackageFiles::NameOfVersion(month, info.updated_at),
            info.updated_at, info.dc_path, info.award_id};
    return record;
}

void Report(DailyPackages::Fault fault, const std::string&, const std::error_code& error)
{
    using Analytics = DailyChallengeAnalytics;
    constexpr std::array Codes{Analytics::ErrorCode::WriteToFile, Analytics::ErrorCode::ApplyUpdates,
        Analytics::ErrorCode::DeleteFile};
    Analytics::DailyChallengeError(Codes[std::size_t(fault)], error.message(), Analytics::ErrorType::os);
}

} // namespace

DailyPackages OpenDailyPackages(persistence::IDataProvider& dataProvider)
{
    return {PackagesFolder, FromRecord(dataProvider.GetValue(PackagesKey, CacheManagerData())),
        {.Save =
                [&dataProvider](const DailyPackages::Versions& versions)
            {
                dataProvider.SetValue(PackagesKey, ToRecord(versions));
                return true;
            },
            .Report = Report}};
}

void MoveDailyPackages()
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

} // namespace modules::daily_challenge
