#include "modules/awards/AwardsDataModel.h"

#include "engine/TestHost.h"
#include "persistence/records/Container.h"

namespace modules::awards
{

TEST_CASE("AwardsDataModel: the stored form is that of earlier versions")
{
    AwardsDataModel data{.VersionStr = "2", .Options = ActiveOptions::Events, .TotalUnwatched = 3};
    data.ChallengeModels = {{{7, AwardType::Challenge, AwardState::Locked, 9, true, false}, 31, 5}};
    data.EventModels = {{{8, AwardType::Event, AwardState::Accepted, 10, false, true}, {{RankKey, 6}}}};
    platform::Bytes bytes;
    REQUIRE(persistence::SerializeContainer(data, bytes));
    const platform::Bytes expected = {1, 10, 0, 1, 0, 19, 0, 0, 0, 58, 0, 77, 0, 0, 0, 79, 0, 0, 0, // header
        1, 9, 1, 208, 2, 204, 3, 200, 4, 200, 5, 200, 6, 200, 7, 204, 8, 210, 20, 9, 210, 21,       //
        20, 8, 1, 205, 2, 204, 3, 204, 4, 207, 5, 200, 6, 200, 7, 204, 8, 204,                      //
        21, 7, 1, 205, 2, 204, 3, 204, 4, 207, 5, 200, 6, 200, 7, 211, 203, 205,                    //
        1, 1, 0, '2', 2, 0, 0, 0, 0, 0, 0, 0, 3, 0, 0, 0, // the record
        1, 0, 7, 0, 0, 0, 1, 0, 0, 0, 2, 0, 0, 0, 9, 0, 0, 0, 0, 0, 0, 0, 1, 0, 31, 0, 0, 0, 5, 0, 0, 0, //
        1, 0, 8, 0, 0, 0, 2, 0, 0, 0, 4, 0, 0, 0, 10, 0, 0, 0, 0, 0, 0, 0, 0, 1, 1, 0, 2, 0, 6, 0, 0, 0};
    CHECK(bytes == expected);
}

TEST_CASE("AwardsDataModel: a cup and its progress")
{
    struct Case
    {
        std::string_view Name;
        std::vector<std::pair<int, int>> Progress; ///< reached and needed, one after the other
        bool IsLastOneNews, IsWon, IsUnwatched;
    };
    const Case cases[] = {
        {"claimed", {}, true, false, false},
        {"begun", {{1, 31}}, true, false, false},
        {"told the same again, as at every move", {{5, 31}, {5, 31}}, false, false, false},
        {"won before the player's eyes", {{30, 31}, {31, 31}}, true, true, true},
        {"won before anybody knew of it", {{31, 31}}, true, true, false},
        {"never lost again", {{30, 31}, {31, 31}, {5, 31}}, false, true, true},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        engine::TestHost host;
        AwardsDataModel data;
        bool isNews = data.Claim({.AwardId = 7, .Type = AwardType::Challenge, .IsSyncRequired = false});
        for (const auto& [reached, needed] : c.Progress)
            isNews = data.SetProgress({7, reached, needed});
        CHECK(isNews == c.IsLastOneNews);
        const AwardChallengeModel& cup = data.ChallengeModels.at(0);
        CHECK((cup.State == AwardState::Accepted) == c.IsWon);
        CHECK(cup.IsSyncRequired == c.IsWon);
        CHECK(cup.IsUnwatched() == c.IsUnwatched);
        CHECK_FALSE(data.Claim({.AwardId = 7, .Type = AwardType::Challenge}));
        CHECK_FALSE(data.SetProgress({8, 1, 1}));
    }
}

TEST_CASE("AwardsDataModel: dates from outside are dates")
{
    AwardModel award{.ReceivedTimestamp = 1'710'115'200};
    CHECK(award.ReceivedDate() == *engine::DateTime::From({2024, 3, 11}));
    award.ReceivedTimestamp = ~0ull;
    CHECK(award.ReceivedDate().Calendar().Year == 1970);
}

} // namespace modules::awards
