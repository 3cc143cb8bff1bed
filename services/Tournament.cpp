#include "services/Tournament.h"

#include "engine/Assets.h"
#include "engine/Random.h"
#include "engine/Strings.h"
#include "modules/tournaments/LeaderboardData.h"
#include "services/AwardIds.h"

#include <fmt/format.h>

#include <algorithm>

namespace services
{

namespace
{

using namespace modules::tournaments;

constexpr UnixTime BreakBetween = 60;

struct Medal
{
    std::string_view Name;
    int MaxPlace;
};
constexpr Medal Medals[] = {{"gold", 1}, {"silver", 2}, {"bronze", 3}, {"copper", 5}};
constexpr std::string_view BoardNames[] = {"total_score", "max_score"};

/// Many matches are lost, and few are long.
constexpr int PointsOfMatches[] = {0, 0, 0, 1, 1, 1, 2, 2, 3, 3, 4, 5};

const std::vector<std::string>& RivalNames()
{
    static const std::vector<std::string> names = []
    {
        std::vector<std::string> lines;
        std::istringstream file(engine::ReadAsset("services/tournament_players.txt"));
        for (std::string line; std::getline(file, line);)
            if (!line.empty()) lines.push_back(line);
        return lines;
    }();
    return names;
}

/// About as many as somebody plays who takes part.
int MostMatches(int length)
{
    constexpr int SecondsForOne = 240, MostInOneTournament = 90;
    return std::clamp(length / SecondsForOne, 4, MostInOneTournament);
}

} // namespace

Tournament Tournament::At(UnixTime time, int slot, int boards, int generation)
{
    // Those of a week begin on Thursday, as the count of time did.
    return {time / slot * slot + BreakBetween, slot - int(BreakBetween), boards, generation};
}

std::string Tournament::Id() const
{
    return fmt::format("{}-{}-{}-{}", Start, Length, Boards, Generation);
}

std::string Tournament::AwardFor(int board, std::size_t medal) const
{
    // The catalogue lists four sets of medals for each week. The first tournament that ends in a week takes
    // two of them, those that follow go on with what the weeks of the last year have left.
    constexpr std::uint32_t SetsInWeek = 4, Taken = 2, Left = SetsInWeek - Taken, Weeks = 52;
    const engine::DateTime last(
        engine::DateTime::UnixEpochTicks + (End() - 1) * engine::DateTime::TicksPerSecond,
        engine::DateTimeKind::Utc);
    std::uint32_t week = WeekOf(last);
    auto set = std::uint32_t(board);
    if (const UnixTime slot = Length + BreakBetween; last.SecondsSince(StartOfWeek(week)) >= double(slot))
    {
        const auto number = std::uint32_t(Start / slot * Boards + board);
        week -= 1 + (week - 1 - number / Left % Weeks) % Weeks;
        set = Taken + number % Left;
    }
    return std::to_string(AwardId(AwardGiver::Tournaments, week, set * SetsInWeek + std::uint32_t(medal)));
}

TournamentInfoResponse Tournament::Info() const
{
    TournamentInfoResponse info{
        fmt::format("tournament_{}", Start), "packages/tournament", false, Start, End(), {}};
    info.trophies.emplace();
    for (int board = 0; board < Boards; ++board)
        for (std::size_t medal = 0; medal < std::size(Medals); ++medal)
            info.trophies->push_back({AwardFor(board, medal), std::string(BoardNames[board]),
                std::string(Medals[medal].Name), Medals[medal].MaxPlace});
    return info;
}

std::vector<TournamentLeaderboardResponse> Tournament::Rivals(UnixTime time) const
{
    engine::Random random(std::uint64_t(Start) * 31 + std::uint64_t(Length));
    std::vector<std::string> names = RivalNames();
    std::vector<TournamentLeaderboardResponse> rivals;
    for (int count = random.Range(40, 51); count > 0 && !names.empty(); --count)
    {
        const std::size_t name = random.Index(names.size());
        TournamentLeaderboardResponse rival{.u = names[name]};
        names.erase(names.begin() + std::ptrdiff_t(name));

        const int matches = random.Range(1, MostMatches(Length) + 1);
        // Some come late, some leave early.
        const float first = random.Range(0.f, 0.3f), last = random.Range(first, 1.f);
        for (int match = 0; match < matches; ++match)
        {
            const float when = first + (last - first) * (float(match) + random.Share()) / float(matches);
            const UnixTime played = Start + UnixTime(when * float(Length));
            const int points = PointsOfMatches[random.Index(std::size(PointsOfMatches))];
            if (played > time || points == 0) continue;
            rival.ts += points;
            rival.tt = played;
            if (points > rival.ms)
            {
                rival.ms = points;
                rival.mt = played;
            }
        }
        rivals.push_back(std::move(rival));
    }
    return rivals;
}

std::optional<TournamentPlayer> TournamentPlayer::From(const std::string& state)
{
    std::vector<std::int64_t> numbers;
    std::istringstream parts(state);
    for (std::string part; std::getline(parts, part, '.');)
    {
        const auto number = engine::TryParseNumber<std::int64_t>(part);
        if (!number || *number < 0) return {};
        numbers.push_back(*number);
    }
    constexpr std::int64_t LongestTournament = 7 * 86'400, LargestNumber = 1'000'000'000;
    if (numbers.size() != 9 || numbers[1] < 1 || numbers[1] > LongestTournament || numbers[2] < 1 ||
        numbers[2] > std::ssize(BoardNames) || numbers[0] > 10 * LargestNumber)
        return {};
    for (const std::size_t count : {3, 4, 5, 7})
        if (numbers[count] > LargestNumber) return {};
    return TournamentPlayer{{numbers[0], int(numbers[1]), int(numbers[2]), int(numbers[3])}, int(numbers[4]),
        int(numbers[5]), numbers[6], int(numbers[7]), numbers[8]};
}

std::string TournamentPlayer::ToState() const
{
    return fmt::format("{}.{}.{}.{}.{}.{}.{}.{}.{}", Tournament.Start, Tournament.Length, Tournament.Boards,
        Tournament.Generation, GamesLeft, Total, TotalTime, Best, BestTime);
}

void TournamentPlayer::Play(const std::vector<TournamentsGameRequest>& games, UnixTime now)
{
    for (const auto& [time, score] : games)
    {
        constexpr int MostPoints = 1'000;
        if (time < Tournament.Start || time >= Tournament.End() || time > now || score < 0) continue;
        if (GamesLeft > 0)
        {
            --GamesLeft;
            continue;
        }
        const int points = std::min(score, MostPoints);
        if (points == 0) continue;
        Total += points;
        TotalTime = time;
        if (points <= Best) continue;
        Best = points;
        BestTime = time;
    }
}

TournamentResponse TournamentPlayer::Response(UnixTime time, const std::string& name) const
{
    TournamentResponse response{.uuid = Tournament.Id(), .games_left = GamesLeft, .info = Tournament.Info()};
    if (GamesLeft > 0) return response;

    response.scores = Tournament.Rivals(time);
    response.scores->push_back({name, true, Best, BestTime, Total, TotalTime});
    return response;
}

TournamentResponse TournamentPlayer::Result(const std::string& name) const
{
    TournamentResponse result = Response(Tournament.End(), name);
    result.status = "finished";
    if (!result.scores || Total == 0) return result;

    for (int board = 0; board < Tournament.Boards; ++board)
    {
        const auto type = ParseLeaderboardType(BoardNames[board]);
        const int place = LeaderboardData::From(*result.scores, type).PlayerRank() + 1;
        const auto medal = std::ranges::find_if(Medals, [&](const Medal& m) { return place <= m.MaxPlace; });
        if (medal == std::end(Medals)) continue;
        result.achievements.push_back({fmt::format("{}/{}", Tournament.Id(), board),
            Tournament.AwardFor(board, std::size_t(medal - std::begin(Medals))),
            std::string(BoardNames[board]), std::string(medal->Name), Tournament.End()});
    }
    return result;
}

} // namespace services
