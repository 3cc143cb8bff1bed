#pragma once

#include "modules/liveops/LiveOpsAnalytics.h"

namespace modules::liveops
{

/// From where an event's screen is opened: flags.
enum class LiveOpsScreenPlacement
{
    Tutorial = 1,
    RewardPopup = 2,
    GameScreen = 4,
    WinScreen = 8,
    Banner = 16,
    LoseScreen = 32,
    Deeplink = 64,
    LosePlacements = 46, ///< the player comes out of the event itself
};

LiveOpsAnalytics::OpenPlacement GetAnalytics(LiveOpsScreenPlacement placement);

/// What an event's screen is opened with.
struct EventScreenSettings
{
    LiveOpsAnalytics::OpenPlacement Placement = LiveOpsAnalytics::OpenPlacement::none; ///< for the statistics
    LiveOpsScreenPlacement OpenPlacement = {}; ///< decides whether an event that is over can still be seen
    int CurrentPage = -1;                      ///< the postcard in view, from 0; -1 for the one to play
};

} // namespace modules::liveops
