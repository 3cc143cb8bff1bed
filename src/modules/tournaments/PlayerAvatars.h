#pragma once

#include "engine/draw/Sprite.h"

#include <functional>
#include <memory>
#include <string>

namespace modules::tournaments
{

/// Where the faces in the leaderboards come from, in a game that has them.
class IPlayerAvatarController
{
public:
    virtual ~IPlayerAvatarController() = default;

    /// With a `PlayerAvatarView`; without a name no faces are shown.
    virtual std::string ViewTemplate() const = 0;
    using Picture = std::shared_ptr<const engine::Sprite>;
    /// The answer may come later, or never.
    virtual void LoadUserAvatar(
        const std::string& userName, bool isPlayer, std::function<void(const Picture&)> onSuccess) = 0;
    virtual int GetUserStage(const std::string& userName, bool isPlayer) const = 0;
    /// The leaderboards have closed.
    virtual void UnloadUnusedAvatars() = 0;
};

} // namespace modules::tournaments
