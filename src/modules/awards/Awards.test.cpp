#include "core/ApplicationUtils.h"
#include "modules/awards/AwardTexts.h"
#include "modules/awards/AwardsRun.h"
#include "native_bridge/analytics/AnalyticsAndroid.h"

namespace modules::awards
{

using namespace services;

namespace
{

using namespace modules::awards;
using Kind = Fault::Kind;

std::string DescribeAward(const AwardModel& award)
{
    return fmt::format("{}{}{}", award.State == AwardState::Accepted ? "won" : "begun",
        award.IsUnwatched() ? ", new" : "", award.IsSyncRequired ? ", untold" : "");
}

/// The medals, then the cups.
std::string DescribeAwards(const AwardsRun& run)
{
    std::vector<std::string> awards;
    for (const AwardEventModel& award : run.Awards->GetEventsAwards())
        awards.push_back(fmt::format("{} ({})", DescribeAward(award), award.AdditionalParams.Count()));
    for (const AwardChallengeModel& award : run.Awards->GetChallengesAwards())
        awards.push_back(
            fmt::format("{} ({}/{})", DescribeAward(award), award.CurrentValue, award.RequiredValue));
    return fmt::format("{}", fmt::join(awards, "; "));
}

} // namespace

TEST_CASE("Awards: a medal is stored, shown, and told to the server once")
{
    AwardsRun run;
    run.Begin();
    run.Host.Run(1);
    CHECK(run.TakeRequests() == "GET /profile/api/v2/awards, POST /awards/api/v1/awards");

    int changes = 0, news = 0;
    const auto changed = run.Awards->AwardsCountChanged.Subscribe([&] { ++changes; });
    const auto unwatched = run.Awards->UnwatchedCountChanged.Subscribe([&] { ++news; });
    run.ClaimMedal(run.Medal(0), {{CrownTypeKey, 100}});
    run.ClaimMedal(run.Medal(0), {{CrownTypeKey, 200}}); // won already
    run.ClaimMedal(77);                                  // which no catalogue knows
    CHECK(changes == 2);
    CHECK(news == 1);
    CHECK(DescribeAwards(run) == "won, new, untold (1)");
    run.Host.Run(1);
    CHECK(DescribeAwards(run) == "won, new (1)");
    CHECK(run.Stored().size() == 1);

    run.ClaimMedal(run.Medal(0), {{CrownTypeKey, 100}, {RankKey, 1}});
    run.Host.Run(1);
    CHECK(run.Stored().at(run.Medal(0)).additional_params.Count() == 2);
    CHECK(run.Awards->GetTotalUnwatched() == 1);
    run.Awards->SetTabWatched(AwardsTabType::Events);
    CHECK(run.Awards->GetTotalUnwatched() == 0);
    CHECK(news == 2);

    run.Begin();
    CHECK(DescribeAwards(run) == "won (2)");
}

TEST_CASE("Awards: whenever the program ends, what was won stays, and stands on the server once")
{
    for (int changes = 0;; ++changes)
    {
        CAPTURE(changes);
        AwardsRun run;
        run.Begin();
        run.Host.Run(1);
        run.ClaimMedal(run.Medal(0));
        run.Host.Run(1);

        run.Files->StopAfter(changes);
        run.ClaimMedal(run.Medal(1));
        const bool isStored = !run.Files->HasStopped();
        run.Host.Run(1); // the server may know what this device has forgotten
        const bool hasStopped = run.Files->HasStopped();
        run.End();
        run.Host.TakeErrors();
        run.Files->Restart();
        run.Begin();
        const std::size_t count = run.Awards->GetEventsAwards().size();
        CHECK(count >= (isStored ? 2 : 1));
        run.Host.Run(1);
        CHECK(run.Awards->GetEventsAwards().size() == 2);
        CHECK(run.Stored().size() == 2);
        if (!hasStopped) break;
    }
}

TEST_CASE("Awards: two devices of one player end up alike")
{
    AwardsRun run;
    run.Begin("/phone");
    run.Host.Run(1);
    run.ClaimMedal(run.Medal(0), {{CrownTypeKey, 100}});
    run.Awards->ClaimAward({run.Cup(0), AwardType::Challenge});
    run.Awards->SetChallengeAwardValues({run.Cup(0), 31, 31});
    run.Awards->ClaimAward({run.Cup(1), AwardType::Challenge, false});
    run.Awards->SetChallengeAwardValues({run.Cup(1), 12, 30});
    run.Host.Run(1);

    run.Begin("/tablet");
    run.ClaimMedal(run.Medal(1));
    run.Awards->ClaimAward({run.Cup(1), AwardType::Challenge});
    run.Awards->SetChallengeAwardValues({run.Cup(1), 30, 30});
    run.Host.Run(1);
    CHECK(run.Awards->GetTotalUnwatched() == 1); // what came from the phone was seen there
    run.Awards->SetTabWatched(AwardsTabType::Events);
    for (const auto* device : {"/phone", "/tablet", "/phone", "/tablet"})
    {
        run.Begin(device);
        run.Host.Run(1);
        run.Awards->SetTabWatched(AwardsTabType::Events);
    }
    std::vector<std::string> shelves;
    for (const auto* device : {"/phone", "/tablet"})
    {
        CAPTURE(std::string(device));
        run.Begin(device);
        std::map<std::uint32_t, std::string> awards;
        for (const AwardEventModel& award : run.Awards->GetEventsAwards())
            awards[award.AwardId] = fmt::format(
                "{} {} {}", DescribeAward(award), award.ReceivedTimestamp, award.AdditionalParams.Count());
        for (const AwardChallengeModel& award : run.Awards->GetChallengesAwards())
            awards[award.AwardId] = DescribeAward(award);
        CHECK(awards.size() == 4);
        std::string& text = shelves.emplace_back();
        for (const auto& [id, award] : awards)
            text += fmt::format("{}: {}\n", id, award);
    }
    CHECK(shelves[0] == shelves[1]);

    run.Host.Run(1);
    run.TakeRequests();
    run.Begin("/phone");
    run.Host.Run(1);
    CHECK(run.TakeRequests() == "GET /profile/api/v2/awards, POST /awards/api/v1/awards"); // nothing is left
}

TEST_CASE("Awards: servers that fail or keep silent hold nothing up for good")
{
    struct Case
    {
        std::string_view Name;
        Fault OfProfile;
        double Seconds; ///< until all is told once the server is well again
    };
    const Case cases[] = {
        {"silent", {Kind::Delay, 1e5}, 30 + 60 + 2},
        {"failing", {Kind::Status, 503}, 60 + 2},
        {"cut off", {Kind::Cut}, 60 + 2},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        AwardsRun run;
        run.Begin();
        run.Host.Run(1);
        run.SetFault("/profile", c.OfProfile);
        run.ClaimMedal(run.Medal(0));
        run.ClaimMedal(run.Medal(1));
        run.Host.Run(1);
        CHECK(DescribeAwards(run) == "won, new, untold (0); won, new, untold (0)");
        run.SetFault("/profile", {});
        run.Host.Run(c.Seconds);
        CHECK(run.Stored().size() == 2);
        CHECK(DescribeAwards(run) == "won, new (0); won, new (0)");
    }
}

TEST_CASE("Awards: the catalogue comes in the game's language, and only when it is new")
{
    AwardsRun run;
    run.SetFault("/awards/api", {Kind::Delay, 1e5});
    run.Begin();
    run.ClaimMedal(run.Medal(0));
    run.Host.Run(1);
    CHECK(run.Awards->GetTotalUnwatched() == 0);
    CHECK(run.Awards->Catalog.IsUpdating());

    int updates = 0;
    run.SetFault("/awards/api", {});
    const auto updated =
        run.Awards->Catalog.OnUpdated.Subscribe([&](bool isUpToDate) { updates += isUpToDate; });
    run.Host.Run(30 + 60 + 1);
    CHECK(updates == 1);
    CHECK(run.Awards->GetTotalUnwatched() == 1);

    const std::uint32_t kite = AwardId(AwardGiver::Events, WeekOf(run.Host.Time.UtcNow()));
    CHECK(GetAwardLocalized(run.Awards->Catalog, kite) == "Kite Day");
    CHECK(GetAwardLocalized(run.Awards->Catalog, run.Medal(0)) == "Tournament");
    CHECK(GetAwardLocalized(run.Awards->Catalog, 77).empty());
    CHECK(run.Awards->GetMonthParam(run.Cup(0)) == run.Host.Time.UtcNow().Calendar().Month);
    run.Texts->SetLanguage("de");
    run.Host.Run(1);
    CHECK(GetAwardLocalized(run.Awards->Catalog, kite) == "Drachenfest");
    CHECK(updates == 2);
    run.Awards->Catalog.UpdateAwardsCatalog(); // 304
    run.Host.Run(1);
    run.Texts->SetLanguage("en");
    run.Host.Run(1);
    CHECK(updates == 4);
    CHECK(GetAwardLocalized(run.Awards->Catalog, kite) == "Kite Day");
}

TEST_CASE("Awards: whenever the program ends, the next start has the catalogue of its language")
{
    for (int changes = 0;; ++changes)
    {
        CAPTURE(changes);
        AwardsRun run;
        run.Begin();
        run.Host.Run(1);
        run.Files->StopAfter(changes);
        run.Texts->SetLanguage("de");
        run.Host.Run(1);
        const bool hasStopped = run.Files->HasStopped();
        run.End();
        run.Host.TakeErrors();
        run.Files->Restart();
        run.Texts->SetLanguage("en");
        run.Begin();
        run.Host.Run(1);
        const std::uint32_t kite = AwardId(AwardGiver::Events, WeekOf(run.Host.Time.UtcNow()));
        CHECK(GetAwardLocalized(run.Awards->Catalog, kite) == "Kite Day");
        if (!hasStopped) break;
    }
}

TEST_CASE("Awards: damaged files cost what is in them, and the server brings it back")
{
    for (const auto* file : {"ModuleData", "Catalog"})
        for (const platform::Bytes& content :
            {platform::Bytes(), platform::Bytes{2, 1, 1}, platform::Bytes(300, 1)})
        {
            CAPTURE(std::string(file));
            CAPTURE(content.size());
            AwardsRun run;
            run.Begin();
            run.Host.Run(1);
            run.ClaimMedal(run.Medal(0), {{RankKey, 2}});
            run.Host.Run(1);
            run.End();
            const auto path = core::ApplicationUtils::OpsResources() / "com.vellmont.awards" / file;
            REQUIRE(run.Files->IsFile(path));
            REQUIRE_FALSE(run.Files->Write(path, content));
            run.Host.TakeTexts();
            run.Begin();
            run.Host.Run(1);
            run.Host.TakeErrors();
            CHECK(run.Awards->GetEventsAwards().size() == 1);
        }
}

TEST_CASE("Awards: a picture is fetched once, and lives as long as anybody holds it")
{
    AwardsRun run;
    run.Begin();
    run.Host.Run(1);
    run.TakeRequests();
    std::vector<AwardPicture> pictures;
    const auto ask = [&](std::uint32_t award)
    {
        run.Awards->ProvideSprite(award, AwardResourceType::Thumbnail,
            [&](const AwardPicture& picture) { pictures.push_back(picture); });
    };
    run.Awards->CacheSprite(run.Medal(0), AwardResourceType::Thumbnail);
    ask(run.Medal(0));
    ask(run.Medal(0));
    run.Host.Run(1);
    ask(run.Medal(4)); // looks the same
    REQUIRE(pictures.size() == 3);
    CHECK(pictures[0]);
    CHECK(pictures[0]->PixelSize() == engine::Vector2(231, 300));
    CHECK(std::ranges::count(pictures, pictures[0]) == 3);
    CHECK(run.TakeRequests() == "GET /awards/first/medal_tournament_gold/thumbnail");

    const std::weak_ptr<const engine::Sprite> picture = pictures[0];
    pictures.clear();
    CHECK(picture.expired());
    ask(run.Medal(0));
    run.Host.Run(1);
    CHECK(pictures.at(0));
    CHECK(run.TakeRequests().empty());
}

TEST_CASE("Awards: a picture comes from the mirror that has a whole one, or it is said that there is none")
{
    struct Case
    {
        std::string_view Name;
        Fault First, Second;
        bool IsThere;
    };
    const Case cases[] = {
        {"the first one lies", {Kind::Byte}, {}, true},
        {"the first one is silent", {Kind::Delay, 1e5}, {}, true},
        {"both fail", {Kind::Status, 404}, {Kind::Cut}, false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        AwardsRun run;
        run.Begin();
        run.Host.Run(1);
        run.SetFault("/awards/first", c.First);
        run.SetFault("/awards/second", c.Second);
        std::vector<bool> answers;
        const auto take = [&](const AwardPicture& picture) { answers.push_back(picture != nullptr); };
        run.Awards->ProvideSprite(run.Medal(0), AwardResourceType::Fullscreen, take);
        run.Host.Run(32);
        CHECK(answers == std::vector{c.IsThere});
        run.Awards->ProvideSprite(77, AwardResourceType::Fullscreen, take);
        CHECK(answers == std::vector{c.IsThere, false});
        run.Host.TakeErrors();
    }
}

TEST_CASE("Awards: those of the oldest versions are taken over once")
{
    AwardsRun run;
    run.Begin();
    run.Awards.reset();
    run.Files->Remove(core::ApplicationUtils::OpsResources() / "com.vellmont.awards/ModuleData");
    run.Values->SetValue("AwardsManager.Data", std::string(R"({"VersionStr":"1.5.0","MedalsChallenges":[
        {"Month":2,"Year":2026,"award_type":1,"state":4,"received_timestamp":20260228120000,"is_watched":true,
            "RequiredValue":28,"CurrentValue":28},
        {"Month":1,"Year":2026,"award_type":1,"state":2,"RequiredValue":31,"CurrentValue":9}],
        "MedalsEvents":[{"id":"forgotten","state":4,"IsPostcard":true}]})"));
    run.SetFault("/awards/api/v1/migrate", {Kind::Status, 404});
    run.Begin();
    run.Host.Run(1);
    CHECK(DescribeAwards(run).empty());
    run.SetFault("/awards/api/v1/migrate", {});
    run.Begin();
    run.Host.Run(1);
    CHECK(DescribeAwards(run) == "won (28/28)");
    CHECK(run.Stored().at(run.Cup(1)).obtained_at == 1'772'280'000);
    run.TakeRequests();
    run.Begin();
    run.Host.Run(1);
    CHECK(run.TakeRequests() == "GET /profile/api/v2/awards, POST /awards/api/v1/awards");
}

TEST_CASE("Awards: what was won is handed to another player's device, then forgotten")
{
    AwardsRun run;
    run.Begin("/phone");
    run.Host.Run(1);
    run.ClaimMedal(run.Medal(0));
    for (const std::uint32_t month : {0, 1})
        run.Awards->ClaimAward({run.Cup(month), AwardType::Challenge});
    run.Awards->SetChallengeAwardsValues({{run.Cup(0), 31, 31}, {run.Cup(1), 5, 28}});
    const platform::Bytes won = run.Awards->GetSyncData();
    CHECK(run.Awards->GetAwardsCountByType(AwardBackendType::dc) == 1);
    run.Awards->Clear();
    CHECK(DescribeAwards(run).empty());

    run.SetFault("/profile", {Kind::Status, 404});
    run.Begin("/tablet");
    run.Host.Run(1);
    CHECK_FALSE(run.Awards->SetSyncData(platform::BytesView(won).first(won.size() / 2)));
    CHECK(run.Awards->SetSyncData(won));
    CHECK(DescribeAwards(run) == "won, untold (0); won, untold (1/1)");
}

TEST_CASE("Awards: medals of old versions come also while others are on their way")
{
    AwardsRun run;
    run.Begin();
    run.Host.Run(1);
    run.Awards->MigrateSyncEventAwardsData({{"0226", 1'772'280'000}});
    run.Awards->MigrateSyncEventAwardsData({{"0226", 1}, {"0126", 1'769'860'800}});
    run.Host.Run(1);
    CHECK(DescribeAwards(run) == "won (0); won (0)");
    CHECK(run.Stored().at(run.Cup(1)).obtained_at == 1'772'280'000);
    CHECK(AwardsManager::GetLegacyAwards(*run.Values).size() == 2);
}

TEST_CASE("Awards: entries of several awards wait for one catalogue")
{
    AwardsRun run;
    run.SetFault("/awards", {Kind::Status, 404});
    run.Begin();
    run.Host.Run(1);
    std::string answers;
    const auto ask = [&](std::vector<std::uint32_t> ids)
    {
        return run.Awards->Catalog.ProvideMetas(
            std::move(ids), [&](const auto& entries) { answers += std::to_string(entries.size()); },
            [&] { answers += "-"; });
    };
    const auto offline = ask({run.Cup(0)});
    run.Host.Run(1);
    CHECK(answers == "-");
    run.SetFault("/awards", {});
    const auto waiting = ask({run.Cup(0), 77, run.Medal(0)}); // no catalogue knows 77
    run.Host.Run(1);
    CHECK(answers == "-2");
    const auto known = ask({run.Cup(0)});
    CHECK(answers == "-21");
    ask({77}).reset(); // nobody waits any more
    run.Host.Run(1);
    CHECK(answers == "-21");
}

TEST_CASE("Awards: a medal that was won on a full disk while the server was away isn't lost")
{
    struct Case
    {
        std::string_view Name;
        bool HasRoom, IsServerBack;
        std::function<void(AwardsRun&)> Then;
    };
    const auto leave = [](AwardsRun& run)
    { run.Phone->Send("VLApplicationStateChanged", R"({"state":"background"})"); };
    const auto comeBack = [](AwardsRun& run)
    { run.Phone->Send("VLSessionStateChanged", R"({"state":"started"})"); };
    const auto wait = [](AwardsRun& run) { run.Host.Run(61); };
    const Case cases[] = {
        {"there is room a minute later", true, false, wait},
        {"there is room when the player leaves", true, false, leave},
        {"the server is back in the next session", false, true, comeBack},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        AwardsRun run;
        run.Begin();
        run.Host.Run(1);
        run.Host.TakeErrors();
        native_bridge::SetAnalytics(std::make_shared<native_bridge::AnalyticsAndroid>());
        run.TakeCalls();
        run.Files->SetFault(
            [](auto, const auto& path)
            {
                return path.string().find("com.vellmont.awards") == std::string::npos
                           ? std::error_code()
                           : std::make_error_code(std::errc::no_space_on_device);
            });
        run.SetFault("/profile", {Kind::Status, 404});
        run.ClaimMedal(run.Medal(0));
        run.Host.Run(130); // it has tried three times
        const auto calls = run.TakeCalls();
        CHECK(std::ranges::count_if(calls,
                  [](const std::string& call) { return call.find("write_exception") != call.npos; }) == 1);
        if (c.HasRoom) run.Files->SetFault({});
        if (c.IsServerBack) run.SetFault("/profile", {});
        c.Then(run);
        run.Host.Run(1);
        run.Files->SetFault({});
        run.SetFault("/profile", {});
        run.Begin();
        run.Host.Run(1);
        CHECK(run.Awards->GetEventsAwards().size() == 1);
    }
}

TEST_CASE("Awards: a server that has failed is asked again by the player, and by a new session")
{
    AwardsRun run;
    run.SetFault("/awards/api", {Kind::Status, 503});
    run.Begin();
    run.Host.Run(600); // all attempts
    run.SetFault("/awards/api", {});
    run.Awards->Catalog.UpdateAwardsCatalog();
    run.Host.Run(1);
    CHECK_FALSE(run.Awards->Catalog.IsCatalogDownloaded()); // nobody wanted it
    SUBCASE("the player")
    {
        run.Awards->Catalog.AskAnew();
    }
    SUBCASE("a new session")
    {
        run.Phone->Send("VLSessionStateChanged", R"({"state":"started"})");
    }
    run.Host.Run(1);
    CHECK(run.Awards->Catalog.IsCatalogDownloaded());
}

TEST_CASE("Awards: a game may count the days of a cup by its month")
{
    AwardsRun run;
    run.Begin();
    run.Host.Run(1);
    const auto play = [&](int days)
    { return run.Awards->ChallengeAwardProgressChangedForCustomChallengeAwards(2026, 2, days); };
    CHECK(play(27));
    CHECK_FALSE(play(27));
    CHECK(DescribeAwards(run).empty());
    CHECK(play(31)); // February has fewer
    CHECK_FALSE(play(28));
    run.Host.Run(1);
    CHECK(DescribeAwards(run) == "won, new (28/28)");
    CHECK_FALSE(run.Awards->ChallengeAwardProgressChangedForCustomChallengeAwards(2026, 13, 1));
    CHECK(GetMonthLocalized(2, MonthName::Short) == "Feb");
}

} // namespace modules::awards
