#pragma once

#include "engine/DateTime.h"
#include "engine/Event.h"
#include "modules/daily_challenge/DailyChallengePlacements.h"
#include "modules/daily_challenge/DailyChallengeVellPopupData.h"
#include "ui/kit/TabBarButton.h"
#include "ui/windows/IWindowsManager.h"

namespace modules::daily_challenge
{

/// What the game tells the daily challenge, and what it does for it. A day's progress goes from 0 to 1.
class IDailyChallengeAppStateSender
{
public:
    virtual ~IDailyChallengeAppStateSender() = default;

    // Of the level of a day, whatever day it is meanwhile.
    virtual engine::EventSource<engine::DateTime, float, PlayClickSource>& LevelStarted() = 0;
    virtual engine::EventSource<engine::DateTime, float>& LevelProgressChanged() = 0;
    /// It has ended.
    virtual engine::EventSource<engine::DateTime, float>& LevelComplete() = 0;
    virtual engine::EventSource<engine::DateTime, float>& LevelFailed() = 0;

    /// True while a message of `RequestLevelStartError` lies above the module's windows.
    virtual engine::EventSource<bool>& AppPopupStateChanged() = 0;
    /// The module closes all its windows then.
    virtual engine::EventSource<>& CloseDailyUI() = 0;

    virtual int SessionNumber() const = 0;
    // For analytics.
    virtual std::string UserLevel() const { return {}; }
    virtual std::string LevelId() const = 0;

    /// Starts the day's level or goes on with it, and asks the player which if that isn't clear.
    virtual void RequestLevelStart(engine::DateTime day, float progress, PlayClickSource source) = 0;
    /// Tells the player why the day can't be played yet.
    virtual void RequestLevelStartError(PopupReason reason, ui::IWindowsManager& windows) = 0;

    // From the calendar: the game decides where they lead.
    virtual std::vector<ui::TabBarButtonType> GetTabBarButtons() const = 0;
    virtual void OnTabBarClick(ui::TabBarButtonType tab) = 0;
    virtual void OnBackEscape() = 0;
    /// The calendar has opened in place of the game's own windows.
    virtual void CloseProjectUI() = 0;

    /// While the month is on its way. `onClosed` runs also when the player closes the screen.
    virtual void ShowLoadingScreen(ui::Action onClosed) = 0;
    virtual void CloseLoadingScreen() = 0;
};

} // namespace modules::daily_challenge
