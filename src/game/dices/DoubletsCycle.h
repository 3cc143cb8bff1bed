#pragma once

#include "game/dices/RandomDices.h"

namespace game
{

/// Controlled dice: a side throws one doublet in every six throws, and no other. Where it stands is kept in
/// the profile.
struct DoubletsCycle
{
    static constexpr int ThrowsCount = 6;

    int MoveIndex = 0;
    int GrantedIndex = 0; // the throw that is the doublet

    enum class Opening
    {
        ByOther,
        ByThisSide, ///< its opening throw, never a doublet, was the first of the cycle
    };
    static DoubletsCycle Begin(Opening opening, engine::Random& random);

    /// Goes on to the next cycle by itself.
    RandomDices Throw(engine::Random& random);
};

} // namespace game
