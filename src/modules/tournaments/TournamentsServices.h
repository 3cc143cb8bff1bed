#pragma once

#include "core/screen/CoreDeviceOrientationManager.h"
#include "modules/common/IPlayerAwards.h"
#include "modules/tournaments/PlayerAvatars.h"
#include "modules/tournaments/TournamentsSettings.h"
#include "native_bridge/IConfigController.h"
#include "native_bridge/IVellAbController.h"
#include "native_bridge/IVellAppController.h"
#include "net/kavs/ResourcesProvider.h"
#include "net/requests/IWebRequestProvider.h"
#include "persistence/providers/ProgressCollection.h"

namespace modules::tournaments
{

/// Who plays.
struct AuthUserInfo
{
    /// As others see the player; may be empty.
    std::string Name;
    /// Towards the service. Without one nobody plays.
    std::string Token;
};

/// What the module asks the game about the player.
class ITournamentsAppStateSender
{
public:
    virtual ~ITournamentsAppStateSender() = default;

    virtual AuthUserInfo GetAuthUserInfo() const = 0;
    /// Players meet those of their own group. 0 or less means none.
    virtual int ScoreGroup() const { return 0; }
    /// Another one may play from now on.
    virtual engine::EventSource<>& OnAuthenticated() = 0;
    /// A match is over, with so many points for the player.
    virtual engine::EventSource<int>& OnLevelCompleted() = 0;
    virtual void PlayLevelRequested() = 0;
};

/// What the module works with. All of it outlives the module.
struct TournamentsServices
{
    ITournamentsAppStateSender& AppStateSender;
    common::IPlayerAwards& Awards;
    persistence::IDataProvider& Values;
    net::IWebRequestProvider& Requests;
    net::ResourcesProvider& Resources;
    native_bridge::IVellAppController& App;
    native_bridge::IVellAbController& Groups;
    native_bridge::IConfigController& Config;
    /// Of the service, without "/" at its end.
    std::string ServerLink;
    TournamentsSettings Settings = LoadTournamentsSettings();
    /// Null in a game without faces.
    IPlayerAvatarController* Avatars = nullptr;
    /// Where it is there, the picture doesn't turn while a row moves.
    engine::ObjectRef<core::CoreDeviceOrientationManager> Orientation = {};
    /// The menu shows the round banner.
    bool NeedsRoundBanner = false;
};

} // namespace modules::tournaments
