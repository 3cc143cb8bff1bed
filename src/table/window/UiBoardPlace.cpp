/*
 * Builds a board from its template under the place kept for it, and gives it both trays before
 * handing it out. Each call to MakeBoard adds another board.
 */
#include "table/window/UiBoardPlace.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace table
{

BoardView& UiBoardPlace::MakeBoard(const BoardViewSettings& settings) const
{
    auto& board = *engine::MakeFromTemplate("table/board", *m_boardPlace).Find<BoardView>();
    board.Init(settings, *m_userHome, *m_opponentHome);
    return board;
}

void UiBoardPlace::ShowHomeIndicators(bool areShown) const
{
    m_userHomeIndicator->Owner().SetActive(areShown);
    m_opponentHomeIndicator->Owner().SetActive(areShown);
}

} // namespace table

template struct engine::Registered<table::UiBoardPlace>;
