#include "services/TournamentsService.h"

#include "modules/tournaments/TournamentsRequest.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace services
{

namespace
{

using namespace modules::tournaments;

/// After the start and end of a tournament the program asks once more.
constexpr UnixTime AfterChange = 5;
constexpr UnixTime BetweenUpdates = 3600;

struct PlayersRequest
{
    std::string username;
    std::vector<TournamentsGameRequest> games;

    using Fields = std::tuple<persistence::Member<&PlayersRequest::username>,
        persistence::Member<&PlayersRequest::games>>;
};

std::string TournamentHeader(const Request& request, const char* name)
{
    const auto found = request.Headers.find(name);
    return found == request.Headers.end() ? std::string() : found->second;
}

} // namespace

TournamentsService::TournamentsService() : m_requestKey(LoadTournamentsSettings().RequestKey) {}

Reply TournamentsService::Answer(const Request& request)
{
    const UnixTime now =
        (request.Time.Ticks() - engine::DateTime::UnixEpochTicks) / engine::DateTime::TicksPerSecond;
    Reply reply{.Status = 404};
    if (request.Path == "/tournaments/2.0" && request.Method == "POST") reply = AnswerPlayer(request, now);
    if (request.Path == "/tournaments/timestamp") reply = {.Body = "{}"};
    reply.Headers["X-Vell-Time"] = std::to_string(m_toldTime != 0 ? m_toldTime.load() : now);
    return reply;
}

Reply TournamentsService::AnswerPlayer(const Request& request, UnixTime now) const
{
    const std::string token = TournamentHeader(request, "X-Vell-Vuid");
    const std::string state = TournamentHeader(request, "X-Vell-State");
    const std::string hash =
        RequestHash(state, request.Body, token, m_requestKey, TournamentHeader(request, "X-Vell-Vaid"));
    if (token.empty() || TournamentHeader(request, "X-Vell-Hash") != hash) return {.Status = 403};

    PlayersRequest asked;
    if (!request.Body.empty() && !persistence::FromJson(request.Body, asked)) return {.Status = 400};

    const std::string name = asked.username.empty() ? "You" : asked.username;
    BackendSingleResponse response{.username = name};
    auto player = TournamentPlayer::From(state).value_or(TournamentPlayer::In(TournamentAt(now)));
    const Tournament last = player.Tournament;
    player.Play(asked.games, now);
    const bool isForgotten = last.Generation < m_generation;
    if (isForgotten || now >= last.End() + m_late)
    {
        response.tournament_result =
            isForgotten ? TournamentResponse{.uuid = last.Id(), .status = "not.found"} : player.Result(name);
        player = TournamentPlayer::In(TournamentAt(now));
        player.Play(asked.games, now);
    }
    response.application = ApplicationResponse{player.Tournament.Boards > 1};
    response.tournament = player.Response(now, name);
    return {.Body = persistence::ToJson(response),
        .Headers = {{"X-Vell-State", player.ToState()},
            {"X-Vell-Update-Time", std::to_string(NextUpdate(player.Tournament, now))}}};
}

Tournament TournamentsService::TournamentAt(UnixTime time) const
{
    return Tournament::At(time, m_length, m_boards, m_generation);
}

UnixTime TournamentsService::NextUpdate(const Tournament& tournament, UnixTime now) const
{
    UnixTime next = now + BetweenUpdates;
    for (const UnixTime change : {tournament.Start, tournament.End(), tournament.End() + m_late})
        if (change + AfterChange > now) next = std::min(next, change + AfterChange);
    return next;
}

void TournamentsService::Tell(const std::vector<std::string>& words, engine::DateTime time)
{
    constexpr int Shortest = 30, Longest = 7 * 24 * 60;
    const auto number = words.size() == 2 ? persistence::ParseValue<int>(words[1]) : std::nullopt;
    const auto clock = words.size() == 2 ? persistence::ParseValue<UnixTime>(words[1]) : std::nullopt;
    if (words == std::vector<std::string>{"forget"})
        ++m_generation;
    else if (clock && words[0] == "clock")
        m_toldTime = *clock;
    else if (number && words[0] == "length" && *number >= Shortest && *number <= Longest)
        m_length = *number * 60;
    else if (number && words[0] == "boards" && (*number == 1 || *number == 2))
        m_boards = *number;
    else if (number && words[0] == "late" && *number >= 0)
        m_late = *number * 60;
    else
        IService::Tell(words, time);
}

} // namespace services
