#pragma once

#include "game/Views.h"

namespace game
{

class CheckerHolder;

enum class MoveSound
{
    Silent,
    Played,
};

struct Checker
{
    ICheckerView& View;
    OwnerTypes OwnerType;
    bool IsOwnedByUser = false;
    CheckerHolder* Holder = nullptr; ///< none while it lies beside the board

    /// Glides to `place` on `holder`. What sounds depends on where it comes from and goes to.
    void MoveTo(CheckerHolder& holder, engine::Vector3 place, Motion motion, MoveSound sound,
        std::function<void()> onFinish);
    void Select(bool isBottomStation, bool isSelected);
    void Remove();
};

} // namespace game
