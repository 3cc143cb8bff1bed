#pragma once

#include "engine/Math.h"
#include "engine/Object.h"
#include "persistence/records/Collections.h"

#include <any>
#include <cstdint>
#include <map>
#include <optional>
#include <string>

namespace modules::events_core
{

/// An event is known by both numbers.
struct EventKey
{
    std::uint32_t EventType = 0;
    std::uint32_t EventId = 0;

    auto operator<=>(const EventKey&) const = default;
};

enum class EventLevelMode
{
    Self = 0, ///< the event's own levels
    Any = 1,  ///< whatever the player plays
    Universal = 2,
};

/// A level of an event. The game gets it when it is to play the level, and hands it back with all that comes
/// of it.
struct EventPlayRequest : EventKey
{
    std::string EventAnalyticsId;
    std::uint32_t Segment = 0; ///< of the event's content, as it was when the event started
    EventLevelMode LevelMode = EventLevelMode::Self;
    std::uint32_t LevelNum = 0; ///< from 1
    std::string LevelId;
    std::uint32_t Difficulty = 0;
    float Progress = 0;                           ///< of a level that was left
    engine::ObjectRef<engine::Object> PlayButton; ///< what the player tapped
    std::any AdditionalSubData; ///< what the game tells the event's type besides, with the result
};

/// What helped the player in a level, and how often.
using EventBoosters = persistence::Dictionary<std::string, std::string>;

/// A game that isn't a level of an event.
struct AnyLevel
{
    std::string Id;
    int Mode = 0;
    int Difficulty = 0;
    /// What the game tells single event types besides, by their ids.
    std::map<std::uint32_t, std::any> AdditionalSubsData = {};
};

/// An event that can be played.
struct EventPlayInfo : EventKey
{
    std::uint32_t FinishDateUnixSec = 0;
    std::uint32_t AvailableLevels = 0;
    EventLevelMode LevelsMode = EventLevelMode::Self;
};

/// A reminder for when the program isn't running.
struct EventNotificationData : EventKey
{
    std::string NotificationId;
    std::uint32_t TimeUnixSec = 0;
    std::string Title;
    std::string Text;
    std::string Intent; ///< comes back with the player's tap; see `EventNotificationIntent`
};

enum class EventsRewardType
{
    Hints = 1,
    Coins = 2,
    Custom = 3,
};

struct EventsReward
{
    EventsRewardType RewardType = EventsRewardType::Custom;
    std::uint32_t Amount = 0;
    std::string SpecificData; ///< for `Custom`
};

/// The game's win window in an event's colours.
struct EventWinScreenData
{
    engine::Colour GradientTop, GradientCenter, GradientBottom;
    engine::Colour OverlayTop, OverlayBottom;
    engine::Colour ButtonFill;
    engine::Colour Shadow;
};

/// The same for the sheet that asks how a level is to be played.
struct EventActionSheetData
{
    engine::Colour TextDefault, TextDisabled;
    engine::Colour SheetBackground, BackgroundPressed;
    engine::Colour Separator;
};

} // namespace modules::events_core
