#include "table/scene/GameInstaller.h"

#include "game/TableWithoutPictures.h"

namespace table
{

void GameInstaller::Run(const game::GameServices& services, game::GameModeType mode,
    const game::DefaultGameData& data, GameWindowController& window, const game::CubeConfig& cubeConfig)
{
    static game::TableWithoutPictures* board; // TODO
    board = new game::TableWithoutPictures;
    const GameWindowView& view = window.View();
    for (UiBoardButton* button : std::initializer_list<UiBoardButton*>{&view.EndTurnButton(),
             &view.UndoButton(), &view.RollDicesButton(), &view.CubeButton(), &view.AutocompleteButton()})
        button->SetUserColor(data.UserColor);
    m_views.reset(new game::TableViews{board->Board, board->NoPossibleTurns, view.EndTurnButton(),
        view.UndoButton(), view.RollDicesButton(), view.CubeButton(), view.AutocompleteButton()});
    m_game = std::make_unique<game::Game>(services, *this, mode, data, *m_views, cubeConfig);
    window.ShowGame(*m_game, data.UserColor);
    m_game->Run();
}

} // namespace table
