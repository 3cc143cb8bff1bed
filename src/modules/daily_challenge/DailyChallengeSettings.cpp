#include "modules/daily_challenge/DailyChallengeSettings.h"

#include "core/extensions/JsonExt.h"
#include "engine/Assets.h"

namespace modules::daily_challenge
{

DailyChallengeSettings LoadDailyChallengeSettings()
{
    return core::ParseJsonFull<DailyChallengeSettings>(engine::ReadAsset("settings/daily_challenge.json"));
}

} // namespace modules::daily_challenge
