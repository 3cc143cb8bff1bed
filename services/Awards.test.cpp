#include "services/AwardsRun.h"

namespace services
{

namespace
{

using namespace modules::awards;
using Kind = Fault::Kind;

std::string Describe(const std::vector<AwardEventModel>& awards)
{
    std::string text;
    for (const AwardEventModel& award : awards)
        text += fmt::format("{}{} params{}", text.empty() ? "" : ", ", award.AdditionalParams.Count(),
            award.IsSyncRequired ? " untold" : "");
    return text;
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
    CHECK(Describe(run.Awards->GetEventsAwards()) == "1 params untold");
    run.Host.Run(1);
    CHECK(Describe(run.Awards->GetEventsAwards()) == "1 params");
    CHECK(run.Stored().size() == 1);

    run.ClaimMedal(run.Medal(0), {{CrownTypeKey, 100}, {RankKey, 1}});
    run.Host.Run(1);
    CHECK(run.Stored().at(run.Medal(0)).additional_params.Count() == 2);
    CHECK(run.Awards->GetTotalUnwatched() == 1);
    run.Awards->SetTabWatched(AwardsTabType::Events);
    CHECK(run.Awards->GetTotalUnwatched() == 0);
    CHECK(news == 2);

    run.TakeRequests();
    run.Begin();
    CHECK(Describe(run.Awards->GetEventsAwards()) == "2 params");
    CHECK(run.Awards->GetTotalUnwatched() == 0);
    run.Host.Run(1);
    CHECK(run.TakeRequests() ==
          "GET /profile/api/v2/awards, POST /awards/api/v1/awards, POST /profile/api/v2/awards");
}

} // namespace services
