#include "services/GivenAwards.h"

#include "services/Holidays.h"

#include <fmt/format.h>

#include <algorithm>

namespace services
{

namespace
{

/// A year before the first holiday, for early tournaments. What was won since then stays on its shelf.
constexpr std::uint32_t FirstWeek = Holidays[0].FirstWeek - 52, NextWeeks = 5;
/// Two years at least, whatever a device's clock says, and forty at most: a stored list holds no more.
constexpr std::uint32_t LeastPastWeeks = 105, MostPastWeeks = 2080;
/// How long `tell` may have started something.
constexpr std::uint32_t WeeksWithAllPlaces = 5;

std::string MedalOf(AwardGiver giver, std::uint32_t place)
{
    constexpr const char* Journeys[] = {"map_medal_", "postcard_medal_"};
    constexpr const char* Ranks[] = {"gold", "silver", "bronze", "copper"};
    switch (giver)
    {
    case AwardGiver::Events:
        return std::string(Holidays[place % HolidayCount].Medal);
    case AwardGiver::LiveOps:
        return fmt::format("{}{}", Journeys[place / 3 % 2], place % 3 + 1);
    case AwardGiver::Tournaments:
        return fmt::format("medal_tournament_{}", Ranks[place % 4]);
    default:
        return {};
    }
}

/// Those that come every week as long as nobody tells more; of tournaments there are several.
std::uint32_t UsualPlaces(AwardGiver giver)
{
    return giver == AwardGiver::Events ? HolidayCount : giver == AwardGiver::LiveOps ? 6 : AwardPlaces;
}

} // namespace

std::string GivenAward::TitleKey() const
{
    return Type == "liveops" ? Picture.substr(0, Picture.find('_')) : std::string();
}

GivenAward FindAward(std::uint32_t id)
{
    const AwardGiver giver = GiverOf(id);
    if (giver == AwardGiver::DailyChallenge)
    {
        const std::uint32_t month = OccasionOf(id);
        return {id, "dc", fmt::format("cup_{:02}", month % 12 + 1), int(month % 12 + 1), int(month / 12)};
    }
    const std::string medal = MedalOf(giver, PlaceOf(id));
    if (medal.empty()) return {};
    return {id, giver == AwardGiver::Tournaments ? "tournaments" : "liveops", medal};
}

std::vector<GivenAward> AwardsAround(engine::DateTime now)
{
    std::vector<GivenAward> awards;
    const std::uint32_t week = WeekOf(now);
    const std::uint32_t first =
        std::clamp(FirstWeek, week - std::min(week, MostPastWeeks), week - std::min(week, LeastPastWeeks));
    for (std::uint32_t w = first; w <= week + NextWeeks; ++w)
        for (const auto giver : {AwardGiver::Events, AwardGiver::LiveOps, AwardGiver::Tournaments})
        {
            const bool hasAll = w + WeeksWithAllPlaces > week;
            for (std::uint32_t place = 0; place < (hasAll ? AwardPlaces : UsualPlaces(giver)); ++place)
                awards.push_back(FindAward(AwardId(giver, w, place)));
        }
    for (std::uint32_t month = MonthOf(StartOfWeek(first)); month <= MonthOf(now) + 1; ++month)
        awards.push_back(FindAward(AwardId(AwardGiver::DailyChallenge, month)));
    return awards;
}

} // namespace services
