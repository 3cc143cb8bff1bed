#include "modules/tournaments/BackendSingleResponse.h"

#include "engine/Strings.h"
#include "modules/tournaments/TimeStampController.h"
#include "modules/tournaments/TournamentTypes.h"
#include "persistence/records/Json.h"

#include <algorithm>
#include <cstdlib>

namespace modules::tournaments
{

namespace
{

bool AreKnown(const std::string& medal, const std::string& type)
{
    return ParseTrophyType(medal) != TrophyType::None && ParseLeaderboardType(type) != LeaderboardType::None;
}

template <class T>
bool AreValid(const std::vector<T>& list)
{
    return std::ranges::all_of(list, &T::IsValid);
}

bool IsNewAndValid(const std::optional<TournamentResponse>& tournament)
{
    return !tournament || (tournament->info && tournament->IsValid());
}

} // namespace

bool TournamentTrophyResponse::IsValid() const
{
    return max_place > 0 && AreKnown(medal, type) && !engine::Trim(award).empty();
}

bool TournamentInfoResponse::IsValid() const
{
    return !name.empty() && 0 < start_time && start_time < end_time && end_time <= LatestTime && trophies &&
           AreValid(*trophies);
}

bool TournamentLeaderboardResponse::IsValid() const
{
    return !u.empty() && ms >= 0 && mt >= 0 && ts >= 0 && tt >= 0;
}

bool AchievementResponse::IsValid() const
{
    return AreKnown(medal, type) && !trophy.empty() && claimed_at > 0;
}

bool TournamentResponse::IsValid() const
{
    constexpr int LargestTimeZone = 12;
    if (uuid.empty() || std::abs(timezone) > LargestTimeZone || (info && !info->IsValid())) return false;
    return !scores || (AreValid(*scores) && std::ranges::any_of(*scores, &TournamentLeaderboardResponse::p));
}

const TournamentResponse* BackendSingleResponse::ActualTournament() const
{
    if (tournament_result) return &*tournament_result;
    return tournament ? &*tournament : nullptr;
}

std::optional<BackendSingleResponse> AcceptResponse(
    const std::string& answer, const std::optional<BackendSingleResponse>& stored)
{
    BackendSingleResponse response;
    if (answer.empty() || !persistence::FromJson(answer, response)) return {};

    // Nothing is known of it, so there is nothing to end.
    if (!stored && response.IsForceKill()) response.tournament_result.reset();
    const auto& tournament = response.tournament;
    const auto& result = response.tournament_result;
    if (!stored)
    {
        const bool isWhole = !response.username.empty() && response.application &&
                             IsNewAndValid(tournament) && IsNewAndValid(result);
        return isWhole ? std::optional(std::move(response)) : std::nullopt;
    }

    const auto isStored = [&](const TournamentResponse& other)
    { return stored->tournament && stored->tournament->uuid == other.uuid; };
    if (result && !response.IsForceKill() && !(isStored(*result) && result->IsValid())) return {};
    if (tournament && !result && stored->tournament && !isStored(*tournament)) return {};
    const bool isKnown = tournament && !result && isStored(*tournament);
    if (tournament && !(isKnown ? tournament->IsValid() : IsNewAndValid(tournament))) return {};
    return response;
}

BackendSingleResponse MergeResponse(std::optional<BackendSingleResponse> stored, BackendSingleResponse answer)
{
    if (!stored) return answer;

    if (!answer.username.empty()) stored->username = std::move(answer.username);
    if (answer.application) stored->application = answer.application;
    if (answer.IsForceKill() && stored->tournament_result)
        stored->tournament.reset(); // the player hasn't seen yet how the one before has ended
    else if (answer.tournament_result)
    {
        if (!answer.IsForceKill() && stored->tournament)
        {
            answer.tournament_result->info = std::move(stored->tournament->info);
            // The matches that gave the player a place may have come with this request.
            const auto& scores = answer.tournament_result->scores;
            if (!scores || scores->empty())
                answer.tournament_result->games_left = stored->tournament->games_left;
        }
        stored->tournament_result = std::move(answer.tournament_result);
        stored->tournament.reset();
    }
    if (answer.tournament)
    {
        if (!answer.tournament->info && stored->tournament)
            answer.tournament->info = std::move(stored->tournament->info);
        stored->tournament = std::move(answer.tournament);
    }
    return std::move(*stored);
}

} // namespace modules::tournaments
