#include "game/match/ElapsedTimeInLevelCounter.h"

#include "engine/Alarm.h"
#include "profile/LevelSettings.h"

namespace game
{

ElapsedTimeInLevelCounter::ElapsedTimeInLevelCounter(GameContext& game)
    : m_game(game), m_counting(game.Scene.StartRoutine(Count())),
      m_subscriptions{game.Events.Finish.GameFinished.Subscribe([this](const auto&) { Stop(); }),
          game.Profile.DataCleared.Subscribe([this] { Stop(); })}
{
}

engine::Routine ElapsedTimeInLevelCounter::Count()
{
    while (true)
    {
        const auto isSecondOver = [this, elapsed = 0.f]() mutable
        {
            engine::Host& host = engine::Host::Current();
            if (!host.HasFocus() || host.IsPaused() || !m_game.Windows.IsGameOnTop()) return false;

            elapsed += host.GameTime().Delta();
            host.State<engine::Alarm>().RingIn(1 - elapsed);
            return elapsed >= 1;
        };
        co_await engine::Wait{.What = engine::Wait::Kind::Condition, .Seconds = 1, .IsOver = isSecondOver};
        m_game.Profile.RoundSettings.Time1S += 1;
        m_game.Profile.LevelSettings.Time1S += 1;
    }
}

} // namespace game
