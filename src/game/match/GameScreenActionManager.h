#pragma once

#include "engine/Subscriptions.h"
#include "game/board/PipsLeft.h"
#include "game/turn/PlayersContainer.h"

namespace game
{

/// Tells the analytics each step of play in a player's first levels.
class GameScreenActionManager
{
public:
    GameScreenActionManager(GameContext& game, PlayersContainer& players, const PipsLeft& pipsLeft);

private:
    void CountCheckers();
    bool CanHit() const;
    bool IsUsers(OwnerTypes owner) const
    {
        return m_players.GetPlayer(owner).CountsAs() == PlayerTypes::User;
    }
    void Send(std::string_view action);

    GameContext& m_game;
    PlayersContainer& m_players;
    const PipsLeft& m_pipsLeft;
    GameScreenActionInfo m_info;
    OwnerTypes m_current = OwnerTypes::Nobody;
    engine::Subscriptions m_subscriptions;
};

} // namespace game
