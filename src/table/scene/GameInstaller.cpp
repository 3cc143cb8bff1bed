#include "table/scene/GameInstaller.h"

#include "engine/Host.h"
#include "engine/Template.h"
#include "ui/SceneHelper.h"

namespace table
{

void GameInstaller::Run(const game::GameServices& services, game::GameModeType mode,
    const game::DefaultGameData& data, GameWindowController& window, const game::CubeConfig& cubeConfig)
{
    const GameWindowView& view = window.View();
    for (UiBoardButton* button : std::initializer_list<UiBoardButton*>{&view.EndTurnButton(),
             &view.UndoButton(), &view.RollDicesButton(), &view.CubeButton(), &view.AutocompleteButton()})
        button->SetUserColor(data.UserColor);

    m_board = engine::MakeFromTemplate("table/board", view.BoardPlace()).Find<BoardView>();
    m_board->Init(
        {data.UserColor, services.Params.IsNewOnboardingEnabled(), services.Params.IsRollButtonEnabled()},
        view.UserHome(), view.OpponentHome());
    m_views.reset(new game::TableViews{*m_board, m_board->NoPossibleTurns(), view.EndTurnButton(),
        view.UndoButton(), view.RollDicesButton(), view.CubeButton(), view.AutocompleteButton()});
    m_game = std::make_shared<game::Game>(services, *this, mode, data, *m_views, cubeConfig);
    m_beforeLoadScene =
        ui::SceneHelper::Current().BeforeLoadScene.Subscribe([this](ui::ProjectScenes) { EndGame(); });
    m_gameFinished =
        m_game->Events().Finish.GameFinished.Subscribe([this](const auto&) { m_board->StopInput(); });
    window.ShowGame(*m_game, data.UserColor);
    m_game->Run();
}

void GameInstaller::EndGame()
{
    StopRoutines();
    // It may be in the middle of telling its players something.
    if (m_game) GetHost().FreeLater(std::move(m_game));
}

} // namespace table
