#pragma once

#include "modules/daily_challenge/DailyChallengePlacements.h"
#include "ui/kit/IBannerAnimation.h"
#include "ui/windows/IWindowsManager.h"

/// The live modules, as the main menu needs them. One that the project container doesn't have is idle, and
/// the menu hides what would lead to it.
namespace shell
{

/// What a banner is for, and its rank among the others.
struct BannerData
{
    /// Its place in the row, the same for all events of a module: of them the newest comes first. The daily
    /// challenge has 10, holidays 20, live ops 30 and tournaments 40.
    int Order = 0;
    /// The row moves to the banner with the highest.
    int FocusPriority = 0;
    /// Tells apart the events of a module, in any form. One that was seen since the program has begun comes
    /// back without a motion.
    std::string Event;
    /// Seconds since 1970, in UTC.
    std::uint32_t StartDate = 0;
};

/// A place in the menu's row of banners. It isn't seen before its first `Show`, and goes with the menu: keep
/// it as an `engine::ObjectRef`.
class IBannerSlot
{
public:
    virtual ~IBannerSlot() = default;

    /// As large as a banner: the module makes its view below it.
    virtual engine::Object& ContentParent() const = 0;
    /// Brings the banner into the row and takes it out. `animated` means that the player sees this event for
    /// the first time: then it always comes with a motion. What is asked for last counts.
    virtual std::shared_ptr<ui::IBannerAnimation> Animation() const = 0;
    /// The banner is seen whole, and at rest.
    virtual bool IsFocused() const = 0;
    virtual engine::EventSource<bool>& FocusedChanged() = 0;
    /// At once, with what the module has made in it.
    virtual void DoDestroy() = 0;
};

class IBannerSlots
{
public:
    virtual ~IBannerSlots() = default;
    virtual IBannerSlot& AddSlot(const BannerData& data) = 0;
};

/// A module that has banners in the menu, bound as one of several. New players have none there: then nothing
/// of this is called.
class IMenuBanners
{
public:
    virtual ~IMenuBanners() = default;

    /// A new menu, before anything else.
    virtual void InitializeBanners(IBannerSlots& slots) = 0;
    /// The menu is shown, or shown again: the row is empty, and what the module wants to be there is asked
    /// for anew.
    virtual void ShowBanners() = 0;
    virtual void HideBanners() = 0;
    /// The menu is on top: banners react.
    virtual void SubscribeBanners() = 0;
    virtual void UnsubscribeBanners() = 0;
};

/// A module that may greet the player with a pop-up when the menu is on top, bound as one of several: the
/// first that wants to does.
class IPopupProvider
{
public:
    virtual ~IPopupProvider() = default;

    /// True when one was shown.
    virtual bool TryShowPopUp() = 0;
    /// From now on it may show one when it is ready; not while an advertisement is there.
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
};

/// A module that links lead to.
class IDeeplinkTarget
{
public:
    virtual ~IDeeplinkTarget() = default;

    /// True when its screen was opened.
    virtual bool TryOpenByDeeplink(const std::string& link) = 0;
};

class IMenuAwards
{
public:
    virtual ~IMenuAwards() = default;

    virtual int GetTotalUnwatched() const = 0;
    virtual engine::EventSource<>& UnwatchedCountChanged() = 0;
    virtual void OpenAwardsScreen(ui::IWindowsManager& windows) = 0;
};

/// The calendar of the daily challenge, which has a tab of its own.
class IMenuDailyChallenge
{
public:
    virtual ~IMenuDailyChallenge() = default;

    /// The menu has gone, and comes back when this is false.
    virtual bool OpenCalendar(
        modules::daily_challenge::ShowCalendarPlacement placement, bool resetsSelectedMonth) = 0;
};

// Each kind of link has a module of its own.

class IMenuLiveOps : public IDeeplinkTarget
{
};

class IMenuTournaments : public IDeeplinkTarget
{
};

class IMenuEventsCore : public IDeeplinkTarget
{
};

} // namespace shell
