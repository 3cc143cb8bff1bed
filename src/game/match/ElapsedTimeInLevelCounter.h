#pragma once

#include "game/GameContext.h"

namespace game
{

/// Counts the seconds of play. Time under a window, an advertisement or in the background doesn't count.
class ElapsedTimeInLevelCounter
{
public:
    explicit ElapsedTimeInLevelCounter(GameContext& game);

private:
    engine::Routine Count();
    void Stop() { m_counting.Stop(); }

    GameContext& m_game;
    engine::RoutineHandle m_counting;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace game
