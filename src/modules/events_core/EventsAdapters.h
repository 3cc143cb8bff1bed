#pragma once

#include "engine/Event.h"
#include "modules/events_core/EventPlay.h"

namespace modules::events_core
{

// What the game does for the events core.

class IEventsAdapterLevels
{
public:
    virtual ~IEventsAdapterLevels() = default;

    /// How many matches the player has finished.
    virtual std::uint32_t CompletedLevelsCount() const = 0;
    virtual engine::EventSource<std::uint32_t>& CompletedLevelsCountChanged() = 0;
    /// Which of several contents of an event the player gets.
    virtual std::uint32_t GetSegment() const { return 0; }
    /// The same for one type of events alone, where a game tells them apart.
    virtual int GetSegmentationParameter([[maybe_unused]] std::uint32_t eventType) const { return 0; }
    virtual void RequestLevelStart(const EventPlayRequest& request) = 0;
};

class IEventsAdapterTutorial
{
public:
    virtual ~IEventsAdapterTutorial() = default;

    virtual bool IsTutorialCompleted() const = 0;
    virtual engine::EventSource<>& TutorialCompleted() = 0;
};

class IEventsAdapterRewards
{
public:
    virtual ~IEventsAdapterRewards() = default;

    virtual bool CanShowReward(EventsRewardType type) const = 0;
    virtual void ClaimRewards(const std::vector<EventsReward>& rewards) = 0;
};

} // namespace modules::events_core
