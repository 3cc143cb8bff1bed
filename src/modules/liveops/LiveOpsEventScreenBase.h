#pragma once

#include "modules/liveops/LiveOpsAnalytics.h"
#include "ui/windows/AbstractWindowViewController.h"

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

struct EventScreenSettings
{
    LiveOpsAnalytics::OpenPlacement Placement = LiveOpsAnalytics::OpenPlacement::none;
    LiveOpsScreenPlacement OpenPlacement = {};
    int CurrentPage = -1; ///< -1: the screen's own choice
    bool IsOnBoarding = false;
    int TargetTutorialPage = 0;
};

/// The screen on which an event is played. Its package names the template of one.
class LiveOpsEventScreenBase : public ui::AbstractWindowViewController, public ui::IOpen<EventScreenSettings>
{
public:
    std::string ScreenId() const override { return "event_screen"; }
};

} // namespace modules::liveops
