#pragma once

#include "engine/draw/Sprite.h"

#include <functional>
#include <memory>

namespace modules::common
{

/// The player's awards, by their numbers: what the game does for all modules that give medals.
class IPlayerAwards
{
public:
    /// In use as long as anybody holds it.
    using Picture = std::shared_ptr<const engine::Sprite>;

    virtual ~IPlayerAwards() = default;

    /// Its picture may be needed soon.
    virtual void CacheAward(std::uint32_t award) = 0;
    /// The player has won it.
    virtual void ClaimAward(std::uint32_t award) = 0;
    /// Calls back once, with null when there is no picture to be had.
    virtual void GetAwardSprite(std::uint32_t award, std::function<void(const Picture&)> callback) = 0;
};

} // namespace modules::common
