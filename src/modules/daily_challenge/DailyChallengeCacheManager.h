#pragma once

#include "modules/common/PackageFiles.h"
#include "modules/daily_challenge/DailyChallengeContent.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::daily_challenge
{

/// A newer package beside the one in use.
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

/// Both by the months' keys.
struct CacheManagerData
{
    persistence::Dictionary<std::string, DailyChallengeContent> DailyChallengeContents;
    persistence::Dictionary<std::string, PackToUpdate> PacksToUpdates;

    using Fields = std::tuple<persistence::Member<&CacheManagerData::DailyChallengeContents>,
        persistence::Member<&CacheManagerData::PacksToUpdates>>;
};

/// The months' packages on the disk. A failure is reported, and what was there before stays in use.
class DailyChallengeCacheManager
{
public:
    explicit DailyChallengeCacheManager(persistence::IDataProvider& dataProvider);

    const CacheManagerData& Data() const { return m_data; }
    std::filesystem::path GetPath(const std::string& name) const { return m_files.GetPath(name); }
    /// Whether the month's package is there.
    bool IsPackExist(const std::string& month) const;
    /// Of the package that is there.
    std::optional<std::string> GetVersion(const std::string& month) const;

    /// Where a download of this version belongs. It is nobody's before one of the next two.
    std::string NameOf(const DailyChallengeContent& content) const
    {
        return common::PackageFiles::NameOfVersion(content.date, content.updated_at);
    }
    const common::PackageFiles& Files() const { return m_files; }
    /// Puts the download in use.
    bool SaveToCache(const DailyChallengeContent& content);
    /// Keeps the download beside the one in use until `ApplyPackagesUpdate`.
    void AddToUpdate(const DailyChallengeContent& content);
    void ApplyPackagesUpdate();
    /// All others go, with what waits for them.
    void RemoveUnusedCache(const std::vector<std::string>& usedMonths);

    /// Takes over the packages of versions before 2.7.0, which kept them elsewhere.
    static void MigrateTo270();

private:
    void Remove(const std::string& name) const;
    void SaveData();

    persistence::IDataProvider& m_dataProvider;
    common::PackageFiles m_files;
    CacheManagerData m_data;
};

} // namespace modules::daily_challenge
