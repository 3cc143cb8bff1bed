#pragma once

#include "game/Sides.h"
#include "game/dices/DroppedDices.h"
#include "game/turn/Move.h"

namespace game
{

class MovesController;

/// One side's player: somebody who taps, or a computer that selects holders in the same way.
class PlayerBase
{
public:
    /// `playedBy` decides the moves. Whose turn it counts as is another matter: a computer that finishes
    /// the user's game plays the user's turns.
    PlayerBase(OwnerTypes owner, PlayerTypes playedBy, PlayerTypes countsAs)
        : m_owner(owner), m_playedBy(playedBy), m_countsAs(countsAs)
    {
    }
    virtual ~PlayerBase() = default;
    PlayerBase(const PlayerBase&) = delete;
    PlayerBase& operator=(const PlayerBase&) = delete;

    /// None for a tap beside all.
    engine::Event<PlayerBase, CheckerHolder*> HolderSelected;

    game::DroppedDices DroppedDices;
    std::vector<Move> Moves;

    OwnerTypes OwnerType() const { return m_owner; }
    PlayerTypes PlayedBy() const { return m_playedBy; }
    PlayerTypes CountsAs() const { return m_countsAs; }

    bool IsActivated() const { return m_isActivated; }
    void SetIsActivated(bool isActivated)
    {
        if (m_isActivated == isActivated) return;

        m_isActivated = isActivated;
        if (isActivated)
            OnActivated();
        else
            OnDeactivated();
    }

    bool HasPossibleMove() const
    {
        return std::ranges::any_of(Moves, [](const Move& move) { return !move.To.empty(); });
    }
    /// Once after every throw and every move.
    virtual void UpdateMoves(MovesController& movesController) = 0;
    virtual bool CanOfferCube() const = 0;

protected:
    void Select(CheckerHolder* holder) { HolderSelected.Raise(holder); }
    virtual void OnActivated() = 0;
    virtual void OnDeactivated() = 0;

private:
    OwnerTypes m_owner;
    PlayerTypes m_playedBy;
    PlayerTypes m_countsAs;
    bool m_isActivated = false;
};

} // namespace game
