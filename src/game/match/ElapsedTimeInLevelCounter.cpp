#include "game/match/ElapsedTimeInLevelCounter.h"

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
    engine::Host& host = engine::Host::Current();
    float elapsed = 0;
    while (true)
    {
        co_await engine::NextFrame();
        if (!host.HasFocus() || host.IsPaused() || !m_game.Windows.IsGameOnTop()) continue;

        elapsed += host.GameTime().Delta();
        if (elapsed < 1) continue;
        elapsed = 0;
        m_game.Profile.RoundSettings.Time1S += 1;
        m_game.Profile.LevelSettings.Time1S += 1;
    }
}

} // namespace game
