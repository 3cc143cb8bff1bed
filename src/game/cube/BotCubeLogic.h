#pragma once

#include "game/board/MovesLeft.h"
#include "game/cube/CubeConfig.h"

namespace game
{

/// When a computer offers the doubling cube, and takes it.
class IBotCubeLogic
{
public:
    virtual ~IBotCubeLogic() = default;

    virtual bool CanOfferCube() const = 0;
    virtual bool CanAcceptCube() const = 0;
};

/// `gameFlowType`: playing for the user, a computer offers nothing.
std::unique_ptr<IBotCubeLogic> CreateBotCubeLogic(GameContext& game, const MovesLeft& movesLeft,
    const CubeConfig& config, OwnerTypes owner, PlayerTypes gameFlowType);

} // namespace game
