/*
 * Builds the board, the views and the game for one window, and holds them until the scene is left.
 * Run makes the board first, then the views that refer to it, then the game that refers to both.
 * It then starts the lessons or the game itself; when the lessons finish, they lead into the same
 * BeginGame. EndGame undoes this, whether a scene load or the destruction of the component comes
 * first.
 */
#include "table/scene/GameInstaller.h"

#include "core/di/ProjectContext.h"
#include "engine/Host.h"
#include "ui/SceneHelper.h"
#include "ui/windows/WindowsManager.h"

namespace table
{

namespace
{

ui::WindowsManager& SceneWindows()
{
    return core::Need<ui::WindowsManager>();
}

} // namespace

void GameInstaller::Run(const game::GameServices& services, game::GameModeType mode,
    const game::DefaultGameData& data, GameWindowController& window, const game::CubeConfig& cubeConfig)
{
    const GameWindowView& view = window.View();
    for (UiBoardButton* button : std::initializer_list<UiBoardButton*>{&view.EndTurnButton(),
             &view.UndoButton(), &view.RollDicesButton(), &view.CubeButton(), &view.AutocompleteButton()})
        button->SetUserColor(data.UserColor);

    m_board = &view.Board().MakeBoard(
        {data.UserColor, services.Params.IsNewOnboardingEnabled(), services.Params.IsRollButtonEnabled()});
    m_views.reset(new game::TableViews{*m_board, m_board->NoPossibleTurns(), view.EndTurnButton(),
        view.UndoButton(), view.RollDicesButton(), view.CubeButton(), view.AutocompleteButton()});
    // The game takes the views by reference, so m_views has to be filled before this and kept as
    // long as the game.
    m_game = std::make_shared<game::Game>(services, *this, mode, data, *m_views, cubeConfig);
    m_beforeLoadScene =
        ui::SceneHelper::Current().BeforeLoadScene.Subscribe([this](ui::ProjectScenes) { EndGame(); });
    m_gameFinished =
        m_game->Events().Finish.GameFinished.Subscribe([this](const auto&) { m_board->StopInput(); });
    // Has to come before Teach and BeginGame, as both pass on the hint services that are made
    // here.
    m_newOnboarding.Init(*m_game, *m_board, view, services.Params);
    window.ShowGame(*m_game);

    if (mode == game::GameModeType::Default &&
        NewOnboardingTutorialController::IsNeeded(services.Profile, services.Params))
        Teach(services, window);
    else
        BeginGame(services, window);
}

void GameInstaller::Teach(const game::GameServices& services, GameWindowController& window)
{
    const GameWindowView& view = window.View();
    window.SetIsTutorialRunning(true);
    m_tutorial.emplace(services.Profile);
    // The services are copied into the handler, since it runs long after the caller's reference
    // may have ended. The window is held by reference and must still exist when the lessons
    // finish.
    m_tutorialFinished = m_tutorial->OnTutorialFinish.Subscribe(
        [this, services, &window]
        {
            // The steps go before the game begins, so that lessons and game never run on the board
            // together.
            m_tutorialSteps->Destroy();
            window.SetIsTutorialRunning(false);
            BeginGame(services, window);
        });
    m_tutorialSteps = Owner().Add<TutorialStepsController>();
    m_tutorial->Run(
        *m_tutorialSteps, {m_game->Board(), m_game->Events(), m_game->DicesController, *m_board,
                              view.Board().UserHomeIndicator(), SceneWindows(), m_newOnboarding.Services(),
                              &view.EndTurnButton(), &view.UndoButton(), &view.EndTurnTooltipPlace()});
}

void GameInstaller::BeginGame(const game::GameServices& services, GameWindowController& window)
{
    m_newOnboarding.Begin(
        {*m_game, services.Profile, *m_board, window, SceneWindows(), m_newOnboarding.Services(), *this},
        services.Params);
    m_game->Run();
}

void GameInstaller::EndGame()
{
    // May run twice, before the scene load and again on destruction. Moving m_game out leaves it
    // null, so the second call has no game to free and HasGame is false from then on.
    StopRoutines();
    if (m_tutorialSteps) m_tutorialSteps->Destroy();
    // It may be in the middle of telling its players something.
    if (m_game) GetHost().FreeLater(std::move(m_game));
}

} // namespace table
