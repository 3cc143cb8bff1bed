#include "table/window/AvatarsContainer.h"

#include "engine/Assets.h"
#include "engine/Host.h"
#include "engine/draw/SpriteLibrary.h"
#include "profile/GameException.h"
#include "profile/GameSettings.h"
#include "profile/RoundSettings.h"

#include <nlohmann/json.hpp>

namespace table
{

AvatarsContainer& AvatarsContainer::Current()
{
    return engine::Host::Current().State<AvatarsContainer>();
}

void AvatarsContainer::Load(profile::UserProfileManager& profile)
{
    const int playerId = profile.GameSettings.AvatarId;
    if (profile.RoundSettings.OpponentAvatarId < 0)
        profile.RoundSettings.OpponentAvatarId = GetRandomAvatarId(playerId);
    Current().m_player = CreateAvatar(playerId);
    Current().m_opponent = CreateAvatar(profile.RoundSettings.OpponentAvatarId);
}

int AvatarsContainer::GetRandomAvatarId(int excludedId)
{
    auto& chance = engine::Host::Current().ShowChance(); // the dice stay the same with any face
    int id = excludedId;
    while (id == excludedId)
        id = chance.Range(1, profile::GameSettings::MaxAvatarId + 1);
    return id;
}

engine::Sprite AvatarsContainer::CreateAvatar(int avatarId)
{
    try
    {
        const auto names = nlohmann::json::parse(engine::ReadAsset("layout/avatars.json"));
        return engine::FindSprite("avatar_" + names.at(std::size_t(avatarId - 1)).get<std::string>());
    }
    catch (const std::exception& error)
    {
        profile::SendGameException({.Source = fmt::format("avatars/{}", avatarId),
            .Reason = profile::GameExceptionReasonType::no_file,
            .Message = error.what()});
        return {};
    }
}

} // namespace table
