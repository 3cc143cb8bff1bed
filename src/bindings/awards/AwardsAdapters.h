#pragma once

#include "engine/Event.h"
#include "modules/awards/AwardsAdapters.h"
#include "modules/daily_challenge/DailyChallengePlacements.h"

namespace bindings
{

class AwardsAdapterChallenges final : public modules::awards::IAwardsAdapterChallenges
{
public:
    /// With year and month. Whoever has the calendar opens it.
    engine::Event<AwardsAdapterChallenges, modules::daily_challenge::ShowCalendarPlacement, int, int>
        CalendarShowRequest;

    void OpenCalendar(int year, int month) override
    {
        CalendarShowRequest.Raise(modules::daily_challenge::ShowCalendarPlacement::awards, year, month);
    }
};

class AwardsAdapterSounds final : public modules::awards::IAwardsAdapterSounds
{
public:
    void SoundRequest(modules::awards::AwardsSoundPlacements placement) override;
};

} // namespace bindings
