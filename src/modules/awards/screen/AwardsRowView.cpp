#include "modules/awards/screen/AwardsRowView.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace modules::awards
{

engine::Object& AwardsRowView::CellAt(int index, const Spaces& spaces)
{
    while (int(m_cells.size()) <= index)
        m_cells.push_back(engine::MakeFromTemplate(m_cell, *m_parent));
    engine::Object& cell = *m_cells[std::size_t(index)];
    const float room = Place().Size().X - 2 * spaces.Side + spaces.Gap;
    cell.Place().SetAnchors({0, 0.5f});
    cell.Place().SetAnchoredPosition(
        {spaces.Side + (float(index) + 0.5f) * room / float(spaces.CountInRow) - spaces.Gap / 2, 0});
    cell.SetActive(true);
    return cell;
}

} // namespace modules::awards

template struct engine::Registered<modules::awards::AwardsRowView>;
