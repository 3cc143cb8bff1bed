#pragma once

#include "modules/awards/UserAwards.h"
#include "services/IService.h"

#include <map>
#include <mutex>

namespace services
{

/// What the players have won, wherever they play.
class ProfileService final : public IService
{
public:
    using Award = modules::awards::UserClaimedAwardModel;

    std::string Name() const override { return "profile"; }
    Reply Answer(const Request& request) override;

    /// To everybody, also to those who are still to come.
    void Give(const Award& award);
    /// What a player has, by their ids.
    std::map<std::uint32_t, Award> AwardsOf(const std::string& player);

private:
    struct Player
    {
        std::map<std::uint32_t, Award> Awards;
        std::int64_t Mark = 0; ///< of the last answer
        bool HasChanged = true;

        /// The earliest time and the larger parameters count.
        void Add(const Award& award);
    };

    Player& FindPlayer(const std::string& id);
    static Reply List(Player& player, const Request& request);
    static Reply Take(Player& player, const Request& request);

    std::mutex m_mutex;
    std::map<std::string, Player> m_players;
    std::vector<Award> m_gifts;
};

} // namespace services
