/*
 * Shows one plain dot fewer than there are pages, because the active dot fills the remaining
 * place.
 */
#include "ui/kit/PageDots.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace ui
{

void PageDots::Show(int pages, int current)
{
    Owner().SetActive(pages > 1);
    // The first dot is the pattern for copies, so the list must hold one already.
    while (int(m_dots.size()) < pages - 1)
        m_dots.push_back(engine::Copy(*m_dots.front(), Owner()));
    for (int i = 0; i < int(m_dots.size()); ++i)
        m_dots[i]->SetActive(i < pages - 1);
    m_activeDot->SetSiblingIndex(current);
}

} // namespace ui

template struct engine::Registered<ui::PageDots>;
