#include "modules/daily_challenge/packages/DailyPackages.h"

#include "core/ApplicationUtils.h"
#include "modules/daily_challenge/TestProgress.h"

namespace modules::daily_challenge
{

namespace
{

struct DailyPackagesRun : TestProgress
{
    std::string Stored(const std::string& name) const
    {
        platform::Bytes bytes;
        if (platform::CurrentFiles()->Read(Cache.GetPath(name), bytes)) return "none";
        return {bytes.begin(), bytes.end()};
    }

    /// As if it had been downloaded.
    DailyPackages::Taken Download(const DailyChallengeContent& content, char letter)
    {
        const auto path = Cache.GetPath(content.date, content);
        REQUIRE_FALSE(platform::MakeFolders(*platform::CurrentFiles(), path.parent_path()));
        REQUIRE_FALSE(platform::CurrentFiles()->Write(path, platform::Bytes{std::uint8_t(letter)}));
        return Cache.Take(content.date, content, true);
    }

    DailyPackages Cache{OpenDailyPackages(Provider)};
};

} // namespace

TEST_CASE_FIXTURE(DailyPackagesRun, "Daily packages: a newer one waits until it is put in use")
{
    CHECK_FALSE(Cache.IsThere("3_2024"));
    CHECK(Download({"3_2024", "a", "2024-03-01", 5}, '1') == DailyPackages::Taken::InUse);
    CHECK(Download({"3_2024", "b", "2024-03-01T10:20:30Z", 6}, '2') == DailyPackages::Taken::Waits);
    CHECK(Stored("3_2024") == "1");
    CHECK(Stored("3_2024_2024-03-01T10_20_30Z") == "2");

    DailyPackages restarted = OpenDailyPackages(Provider);
    CHECK(restarted.GetVersion("3_2024") == "2024-03-01");
    restarted.ApplyUpdates();
    CHECK(Stored("3_2024") == "2");
    CHECK(Stored("3_2024_2024-03-01T10_20_30Z") == "none");
    CHECK(Provider.GetValue("DailyChallengeCacheManager.Data", std::string()) ==
          R"({"DailyChallengeContents":{"3_2024":{"date":"3_2024","dc_path":"b",)"
          R"("updated_at":"2024-03-01T10:20:30Z","award_id":6}},"PacksToUpdates":{}})");

    platform::CurrentFiles()->Remove(Cache.GetPath("3_2024"));
    CHECK_FALSE(restarted.IsThere("3_2024"));
    CHECK(restarted.GetVersion("3_2024").empty());
}

TEST_CASE_FIXTURE(DailyPackagesRun, "Daily packages: only months in use stay")
{
    Download({"3_2024", "a", "1", 5}, '1');
    Download({"4_2024", "a", "1", 5}, '1');
    Download({"4_2024", "a", "2", 5}, '2');
    Cache.RemoveUnused({"3_2024"});
    CHECK(Cache.IsThere("3_2024"));
    CHECK(Cache.GetVersion("4_2024").empty());
    CHECK(Stored("4_2024") == "none");
    CHECK(Stored("4_2024_2") == "none");
}

TEST_CASE_FIXTURE(DailyPackagesRun, "Daily packages: those of earlier versions are taken over once")
{
    Download({"3_2024", "a", "1", 5}, '1');
    const auto files = platform::CurrentFiles();
    const auto old = core::ApplicationUtils::PersistentDirectory() / "Vellmont/com.vellmont.dailychallenge";
    REQUIRE_FALSE(platform::MakeFolders(*files, old));
    REQUIRE_FALSE(files->Write(old / "3_2024", platform::Bytes{'0'}));

    CHECK(Data.TakeFileMigrationFor270());
    MoveDailyPackages();
    CHECK(Stored("3_2024") == "0");
    CHECK_FALSE(files->IsFolder(old));
    CHECK_FALSE(DailyChallengeDataController({}, Provider).TakeFileMigrationFor270());
}

TEST_CASE_FIXTURE(DailyPackagesRun, "Daily packages: one that can't be put in use is not there")
{
    CHECK(Cache.Take("3_2024", {"3_2024", "a", "1", 5}, true) == DailyPackages::Taken::Failed);
    CHECK_FALSE(Cache.IsThere("3_2024"));
}

} // namespace modules::daily_challenge
