#pragma once

#include "engine/Event.h"
#include "engine/Object.h"
#include "modules/liveops/event/LiveOpsEventProgress.h"
#include "persistence/Outcome.h"
#include "ui/windows/IWindowsManager.h"

namespace modules::liveops
{

// What the game does for live ops.

/// A level of an event that the player wants.
struct PlayRequestData
{
    int LevelPackId = 0;
    std::string LevelId;
    int LevelNum = 0;
    int Difficulty = 0;
    float LevelProgress = 0;
    /// What was tapped: the game may ask there how a begun level goes on.
    engine::ObjectRef<engine::Object> PlayButton = {};
};

/// The player, and the levels. Dates are on the device's clock.
class ILiveOpsAppStateSender
{
public:
    virtual ~ILiveOpsAppStateSender() = default;

    virtual bool IsTutorialComplete() const = 0;
    virtual engine::EventSource<>& TutorialComplete() = 0;
    /// How many games were finished, also lost ones and those of events.
    virtual int LevelsComplete() const = 0;
    /// That of an event doesn't count.
    virtual engine::EventSource<>& NotLiveOpsLevelComplete() = 0;
    virtual int SessionNumber() const = 0;
    /// A new one has begun.
    virtual engine::EventSource<>& SessionChanged() = 0;
    virtual engine::DateTime InstallDate() const = 0;

    virtual bool CanShowReward(LiveOpsRewardType reward) const = 0;
    /// The game asks first whether a begun level goes on.
    virtual void RequestLevelStart(const PlayRequestData& request) = 0;
    /// Which of an event's contents this player gets.
    virtual int GetContentSegment() const { return 0; }
    /// Whether the game can play the levels of this package.
    virtual persistence::Outcome ValidateLevelPack([[maybe_unused]] int levelPackId) const { return {}; }
};

enum class LiveOpsAlertPopupType
{
    NoInternet = 0,
    NoDiskSpace = 1,
    SomethingWrong = 2,
};

/// The game's own screens.
class ILiveOpsUiAdapter
{
public:
    virtual ~ILiveOpsUiAdapter() = default;

    /// Of the running scene; null between two.
    virtual ui::IWindowsManager* GetWindowsManager() = 0;
    virtual void OpenStartScreen() = 0;
    virtual void CloseStartScreen() = 0;
    /// Until `ReadyToShowEvent`, or until the player goes back.
    virtual void OpenLoadingScreen() = 0;
    /// An event can be shown: one that the player still waits for opens now.
    virtual void ReadyToShowEvent() = 0;
    virtual void OpenAlertPopup(LiveOpsAlertPopupType type) = 0;
    /// One of the game's own pop-ups covers the event's screen, or has gone.
    virtual engine::EventSource<bool>& AppPopupStateChanged() = 0;
};

} // namespace modules::liveops
