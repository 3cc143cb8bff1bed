#pragma once

#include "game/board/PipsLeft.h"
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

/// `countsAs`: playing for the user, a computer offers nothing.
std::unique_ptr<IBotCubeLogic> CreateBotCubeLogic(GameContext& game, const PipsLeft& pipsLeft,
    const CubeConfig& config, OwnerTypes owner, PlayerTypes countsAs);

} // namespace game
