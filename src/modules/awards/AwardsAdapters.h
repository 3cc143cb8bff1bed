#pragma once

namespace modules::awards
{

// What the game does for the awards.

class IAwardsAdapterChallenges
{
public:
    virtual ~IAwardsAdapterChallenges() = default;

    /// The calendar of the daily challenge, on that month.
    virtual void OpenCalendar(int year, int month) = 0;
};

enum class AwardsSoundPlacements
{
    click = 0,
};

class IAwardsAdapterSounds
{
public:
    virtual ~IAwardsAdapterSounds() = default;
    virtual void SoundRequest(AwardsSoundPlacements placement) = 0;
};

} // namespace modules::awards
