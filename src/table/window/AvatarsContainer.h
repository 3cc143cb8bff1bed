#pragma once

#include "engine/draw/Sprite.h"
#include "profile/UserProfileManager.h"

namespace table
{

/// The players' pictures. Those of the last match stay until the next one begins: the windows that end it
/// still show them when its record is gone.
class AvatarsContainer
{
public:
    /// For a new match this draws the opponent's face, which stays for all its games.
    static void Load(profile::UserProfileManager& profile);

    /// Empty when it couldn't be loaded.
    static const engine::Sprite& PlayerAvatar() { return Current().m_player; }
    static const engine::Sprite& OpponentAvatar() { return Current().m_opponent; }

    static int GetRandomAvatarId(int excludedId);

private:
    static AvatarsContainer& Current();
    static engine::Sprite CreateAvatar(int avatarId);

    engine::Sprite m_player;
    engine::Sprite m_opponent;
};

} // namespace table
