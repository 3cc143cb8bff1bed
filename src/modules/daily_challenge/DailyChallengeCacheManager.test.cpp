#include "modules/daily_challenge/DailyChallengeCacheManager.h"

#include "core/ApplicationUtils.h"
#include "modules/daily_challenge/TestProgress.h"

namespace modules::daily_challenge
{

namespace
{

struct DailyPackages : TestProgress
{
    std::string Stored(const std::string& name) const
    {
        platform::Bytes bytes;
        if (platform::CurrentFiles()->Read(Cache.GetPath(name), bytes)) return "none";
        return {bytes.begin(), bytes.end()};
    }

    /// As if it had been downloaded.
    const DailyChallengeContent& Downloaded(const DailyChallengeContent& content, char letter) const
    {
        REQUIRE_FALSE(Cache.Files().Write(Cache.NameOf(content), platform::Bytes{std::uint8_t(letter)}));
        return content;
    }

    DailyChallengeCacheManager Cache{Provider};
};

} // namespace

TEST_CASE_FIXTURE(DailyPackages, "Daily packages: a newer one waits until it is put in use")
{
    CHECK_FALSE(Cache.IsPackExist("3_2024"));
    CHECK(Cache.SaveToCache(Downloaded({"3_2024", "a", "2024-03-01", 5}, '1')));
    Cache.AddToUpdate(Downloaded({"3_2024", "b", "2024-03-01T10:20:30Z", 6}, '2'));
    CHECK(Stored("3_2024") == "1");
    CHECK(Stored("3_2024_2024-03-01T10_20_30Z") == "2");

    DailyChallengeCacheManager restarted(Provider);
    CHECK(restarted.GetVersion("3_2024") == "2024-03-01");
    restarted.ApplyPackagesUpdate();
    CHECK(Stored("3_2024") == "2");
    CHECK(Stored("3_2024_2024-03-01T10_20_30Z") == "none");
    CHECK(*restarted.Data().DailyChallengeContents.Find("3_2024") ==
          DailyChallengeContent{"3_2024", "b", "2024-03-01T10:20:30Z", 6});
    CHECK(restarted.Data().PacksToUpdates.IsEmpty());

    platform::CurrentFiles()->Remove(Cache.GetPath("3_2024"));
    CHECK_FALSE(restarted.IsPackExist("3_2024"));
    CHECK_FALSE(restarted.GetVersion("3_2024"));
}

TEST_CASE_FIXTURE(DailyPackages, "Daily packages: only months in use stay")
{
    Cache.SaveToCache(Downloaded({"3_2024", "a", "1", 5}, '1'));
    Cache.SaveToCache(Downloaded({"4_2024", "a", "1", 5}, '1'));
    Cache.AddToUpdate(Downloaded({"4_2024", "a", "2", 5}, '2'));
    Cache.RemoveUnusedCache({"3_2024"});
    CHECK(Cache.IsPackExist("3_2024"));
    CHECK_FALSE(Cache.GetVersion("4_2024"));
    CHECK(Stored("4_2024") == "none");
    CHECK(Stored("4_2024_2") == "none");
}

TEST_CASE_FIXTURE(DailyPackages, "Daily packages: those of earlier versions are taken over once")
{
    Cache.SaveToCache(Downloaded({"3_2024", "a", "1", 5}, '1'));
    const auto files = platform::CurrentFiles();
    const auto old = core::ApplicationUtils::PersistentDirectory() / "Vellmont/com.vellmont.dailychallenge";
    REQUIRE_FALSE(platform::MakeFolders(*files, old));
    REQUIRE_FALSE(files->Write(old / "3_2024", platform::Bytes{'0'}));

    CHECK(Data.TakeFileMigrationFor270());
    DailyChallengeCacheManager::MigrateTo270();
    CHECK(Stored("3_2024") == "0");
    CHECK_FALSE(files->IsFolder(old));
    CHECK_FALSE(DailyChallengeDataController({}, Provider).TakeFileMigrationFor270());
}

TEST_CASE_FIXTURE(DailyPackages, "Daily packages: one that can't be put in use is not there")
{
    CHECK_FALSE(Cache.SaveToCache({"3_2024", "a", "1", 5}));
    CHECK_FALSE(Cache.IsPackExist("3_2024"));
}

} // namespace modules::daily_challenge
