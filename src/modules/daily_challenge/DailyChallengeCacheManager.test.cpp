#include "modules/daily_challenge/DailyChallengeCacheManager.h"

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

TEST_CASE_FIXTURE(DailyPackages, "Daily packages: one that can't be put in use is not there")
{
    CHECK_FALSE(Cache.SaveToCache({"3_2024", "a", "1", 5}));
    CHECK_FALSE(Cache.IsPackExist("3_2024"));
}

} // namespace modules::daily_challenge
