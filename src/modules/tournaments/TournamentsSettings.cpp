#include "modules/tournaments/TournamentsSettings.h"

#include "core/extensions/JsonExt.h"
#include "engine/Assets.h"

namespace modules::tournaments
{

TournamentsSettings LoadTournamentsSettings()
{
    return core::ParseJsonFull<TournamentsSettings>(engine::ReadAsset("settings/tournaments.json"));
}

} // namespace modules::tournaments
