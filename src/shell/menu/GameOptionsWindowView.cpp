/*
 * Swaps two rows of match lengths by turning one object on and the other off, so the active state
 * alone tells which row counts.
 */
#include "shell/menu/GameOptionsWindowView.h"

#include "engine/Type.h"

namespace shell
{

GameOptionsPoints& GameOptionsWindowView::Points() const
{
    return m_pointsFromOne->Owner().IsActiveSelf() ? *m_pointsFromOne : *m_pointsFromThree;
}

GameOptionsPoints& GameOptionsWindowView::ShowPoints(bool hasOnePointGame)
{
    m_pointsFromOne->Owner().SetActive(hasOnePointGame);
    m_pointsFromThree->Owner().SetActive(!hasOnePointGame);
    return Points();
}

} // namespace shell

template struct engine::Registered<shell::GameOptionsWindowView>;
