#pragma once

#include "game/board/CheckerHolder.h"

namespace game
{

/// A place that a checker reaches with one die or several, in their order.
struct Step
{
    CheckerHolder* Holder = nullptr;
    std::vector<int> Dices;
};

/// What can be done with the top checker of a holder.
struct Move
{
    CheckerHolder* From = nullptr;
    std::vector<Step> To;
    std::vector<Step> Busy; ///< blocked, and shown as impossible
};

} // namespace game
