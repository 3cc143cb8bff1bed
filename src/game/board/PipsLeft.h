#pragma once

#include "engine/Subscriptions.h"
#include "game/GameContext.h"

namespace game
{

/// The pips that each side still has to go. They stay as they are while a move is under way.
class PipsLeft
{
public:
    explicit PipsLeft(GameContext& game);

    /// From then on it counts after every move. The turn cycle listens before it.
    void Subscribe();
    void UpdateMoves();

    int WhiteMoves() const { return m_whiteMoves; }
    int BlackMoves() const { return m_blackMoves; }
    int GetMoves(OwnerTypes owner) const { return owner == OwnerTypes::White ? m_whiteMoves : m_blackMoves; }
    /// Positive when the side leads the race.
    int GetMovesDiff(OwnerTypes owner) const
    {
        return GetMoves(GetOppositeOwnerType(owner)) - GetMoves(owner);
    }

private:
    GameContext& m_game;
    int m_whiteMoves = 0;
    int m_blackMoves = 0;
    bool m_isGameFinished = false;
    engine::Subscriptions m_subscriptions;
};

} // namespace game
