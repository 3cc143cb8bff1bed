#include "game/Game.h"

#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"

namespace game
{

Game::Game(const GameServices& services, engine::Component& scene, GameModeType mode,
    const DefaultGameData& data, TableViews& views, const CubeConfig& cubeConfig)
    : m_context(services, scene, mode, data, views), m_cubeConfig(cubeConfig)
{
    auto& round = m_context.Profile.RoundSettings;
    if (!m_context.Profile.LevelSettings.HasProgress()) round.StartMovesLeftWhite = PipsLeft.WhiteMoves();
    PipsLeft.Subscribe();
}

void Game::Run()
{
    const auto goOn = [this] { m_context.Events.FirstMove.IntroFinished.Raise(); };
    if (!IsIntroNeeded()) return goOn();

    m_context.Profile.GameSettings.CountOpenIntro += 1;
    m_context.Windows.OpenIntro(goOn);
}

bool Game::IsIntroNeeded() const
{
    const auto& round = m_context.Profile.RoundSettings;
    return !m_context.Profile.LevelSettings.HasProgress() && round.UserPoints <= 0 &&
           round.OpponentPoints <= 0 && m_context.Data.GameplayType == GameplayType::PvB &&
           m_context.Profile.GameSettings.CountOpenIntro == 0 && !m_context.Params.IsNewOnboardingEnabled();
}

} // namespace game
