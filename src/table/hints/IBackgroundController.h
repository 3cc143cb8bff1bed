#pragma once

#include "engine/Tween.h"
#include "game/Sides.h"

#include <vector>

namespace table
{

/// What of the table can stay bright while the rest is dimmed.
enum class ElementAboveBackground
{
    WhiteCheckers = 0, ///< without those borne off
    UserHomeIndicator = 1,
    Dices = 2,
    EndTurnButton = 3,
    WhiteHome = 4, ///< with the checkers borne off
    BlackCheckers = 5,
    BlackCheckerInBar = 6,
};

enum class BoardTouches
{
    Blocked,
    PassThrough,
};

/// Dims the table but for what is explained. It is idle as it stands here.
class IBackgroundController
{
public:
    virtual ~IBackgroundController() = default;

    virtual bool IsShown() const { return false; }
    /// Of all that was lit, only these stay. The motion is over at once when the table is dimmed already.
    virtual engine::Tween Show(const std::vector<ElementAboveBackground>&, BoardTouches) { return {}; }
    virtual void Hide() {}

    // More than was lit at first. Ids that mean nothing here are left alone.
    virtual void MoveCheckersAboveBackground(game::OwnerTypes) {}
    virtual void MoveCheckerInBarAboveBackground(game::OwnerTypes) {}
    /// Of a point or, by its id, of a bar.
    virtual void MoveLastCheckerOnStationAboveBackground(int) {}
    virtual void MoveCheckersOnStationAboveBackground(int) {}
    virtual void MoveCircleOnStationAboveBackground(int) {}
    virtual void MoveDiceAboveBackground(game::OwnerTypes, int) {}
};

} // namespace table
