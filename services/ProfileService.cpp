#include "services/ProfileService.h"

#include "services/GivenAwards.h"
#include "services/Records.h"

namespace services
{

namespace
{

using namespace modules::awards;

} // namespace

Reply ProfileService::Answer(const Request& request)
{
    if (request.Path != "/profile/api/v2/awards") return {.Status = 404};

    const std::string player = request.Header("X-VELL-VUID");
    if (player.empty()) return {.Status = 401};

    std::lock_guard lock(m_mutex);
    return request.Method == "POST" ? Take(FindPlayer(player), request) : List(FindPlayer(player), request);
}

ProfileService::Player& ProfileService::FindPlayer(const std::string& id)
{
    const auto [player, isNew] = m_players.try_emplace(id);
    if (isNew)
        for (const Award& gift : m_gifts)
            player->second.Add(gift);
    return player->second;
}

void ProfileService::Player::Add(const Award& award)
{
    const auto [held, isNew] = Awards.try_emplace(award.id, award);
    Award& mine = held->second;
    const Award before = mine;
    mine.obtained_at = std::min(mine.obtained_at, award.obtained_at);
    if (award.additional_params.Count() > mine.additional_params.Count())
        mine.additional_params = award.additional_params;
    if (isNew || mine != before) HasChanged = true;
}

/// The mark is a time: a service that has begun anew never takes an older one's for its own.
Reply ProfileService::List(Player& player, const Request& request)
{
    const bool isKnown = request.Header("x-vell-from") == std::to_string(player.Mark);
    if (isKnown && !player.HasChanged) return {.Status = 304};

    const std::int64_t milliseconds = request.Time.Ticks() / (engine::DateTime::TicksPerSecond / 1000);
    player.Mark = std::max(player.Mark + 1, milliseconds);
    player.HasChanged = false;
    UserAwardsResponseModel response{.timestamp = player.Mark};
    for (const auto& [id, award] : player.Awards)
        response.awards.push_back({id, FindAward(id).Type, award.obtained_at, award.additional_params});
    return RecordReply(response);
}

Reply ProfileService::Take(Player& player, const Request& request)
{
    UserClaimedAwardsModel claimed, taken;
    if (!persistence::DeserializeContainer(BytesOf(request.Body), claimed)) return {.Status = 400};

    for (const Award& award : claimed.awards)
    {
        if (FindAward(award.id).Id == 0) continue; // nobody gives it
        player.Add(award);
        taken.awards.push_back(player.Awards.at(award.id));
    }
    return RecordReply(taken);
}

void ProfileService::Give(const Award& award)
{
    std::lock_guard lock(m_mutex);
    m_gifts.push_back(award);
    for (auto& [id, player] : m_players)
        player.Add(award);
}

std::map<std::uint32_t, ProfileService::Award> ProfileService::AwardsOf(const std::string& player)
{
    std::lock_guard lock(m_mutex);
    return FindPlayer(player).Awards;
}

} // namespace services
