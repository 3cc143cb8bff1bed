#pragma once

#include "ui/windows/IWindowsManager.h"

/// The live modules, as the main menu needs them. One that the project container doesn't have is idle, and
/// the menu hides what would lead to it.
namespace shell
{

class IMenuAwards
{
public:
    virtual ~IMenuAwards() = default;

    virtual int GetTotalUnwatched() const = 0;
    virtual engine::EventSource<>& UnwatchedCountChanged() = 0;
    virtual void OpenAwardsScreen(ui::IWindowsManager& windows) = 0;
};

/// From where the calendar of challenges was opened.
enum class ShowCalendarPlacement
{
    Banner = 0,
    StartScreen = 1,
    GameScreen = 2,
};

class IMenuDailyChallenge
{
public:
    virtual ~IMenuDailyChallenge() = default;

    /// Whether the last challenge was chosen in the calendar.
    virtual bool WasPlayedFromCalendar() const = 0;
    virtual void OpenCalendar(ShowCalendarPlacement placement, bool resetsSelectedMonth) = 0;
};

class IMenuLiveOps
{
public:
    virtual ~IMenuLiveOps() = default;

    virtual bool HasCurrentEvent() const = 0;
    virtual void OpenLiveOpsScreenFromLoseScreen() = 0;
    virtual void OpenLiveOpsScreenFromGame() = 0;
    virtual void OpenLiveOpsScreenFromWinScreen() = 0;
};

class IMenuEventsCore
{
public:
    virtual ~IMenuEventsCore() = default;

    virtual void OpenEventScreen(std::string_view parentScreen) = 0;
};

} // namespace shell
