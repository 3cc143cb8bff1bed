#include "table/scene/GameInstaller.h"

#include "engine/Template.h"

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
    m_game = std::make_unique<game::Game>(services, *this, mode, data, *m_views, cubeConfig);
    window.ShowGame(*m_game, data.UserColor);
    m_game->Run();
}

} // namespace table
