#pragma once

#include "engine/Math.h"

#include <functional>

namespace table
{

/// What a tip explains. `settings/tooltips.json` says how each looks.
enum class TooltipType
{
    PipsToWin = 0,
    OpenedDeca = 1, ///< the home is closed: how it opens
    ClosedDeca = 2, ///< it is open
    EndTurnButton = 3,
    DisabledEndTurnButton = 4,
    FirstCheckerInBar = 5,
    CanNotUseOneDice = 6,
    NoMovesForCheckerInHome = 7,
    MustMoveCheckerFromBarFirst = 8,
    ActiveDice = 9,
    UsedDice = 10,
    UnusableDice = 11,
    UndoButton = 12,
    NoMovesForCheckerInHomeWithNotAllCheckersInHome = 13,
    MoveCheckersFromBoard = 14,
};

enum class TooltipClosing
{
    ByTap, ///< anywhere
    ByTapOrTimer,
    ByHand,
};

/// A short tip that points at something, one at a time. It is idle as it stands here, and calls nobody.
class ITooltipController
{
public:
    /// Whether the timer has closed it.
    using OnClose = std::function<void(bool)>;

    virtual ~ITooltipController() = default;

    /// Until it has gone.
    virtual bool IsShown() const { return false; }
    /// At a place of the world. Shown again where it is, it goes instead.
    virtual void Show(engine::Vector2, TooltipType, TooltipClosing, OnClose = {}) {}
    virtual void Hide() {}
};

} // namespace table
