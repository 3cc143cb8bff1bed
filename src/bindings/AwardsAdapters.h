#pragma once

#include "modules/awards/AwardsAdapters.h"
#include "shell/menu/MenuModules.h"

namespace bindings
{

class AwardsAdapterChallenges final : public modules::awards::IAwardsAdapterChallenges
{
public:
    /// With year and month. Whoever has the calendar opens it.
    engine::Event<AwardsAdapterChallenges, shell::ShowCalendarPlacement, int, int> CalendarShowRequest;

    bool OpenCalendar(int year, int month) override
    {
        CalendarShowRequest.Raise(shell::ShowCalendarPlacement::Awards, year, month);
        return true;
    }
};

class AwardsAdapterSounds final : public modules::awards::IAwardsAdapterSounds
{
public:
    void SoundRequest(modules::awards::AwardsSoundPlacements placement) override;
};

} // namespace bindings
