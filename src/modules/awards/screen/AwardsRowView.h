#pragma once

#include "engine/Object.h"

namespace modules::awards
{

/// A shelf or a rail: awards side by side, each in a cell of the same template.
class AwardsRowView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Cell", &AwardsRowView::m_cell);
        type("Cells", &AwardsRowView::m_parent);
    }

    /// Shares the width, without what stays free at both ends and between two.
    struct Spaces
    {
        int CountInRow = 3;
        float Side = 0;
        float Gap = 0;
    };

    template <class Cell>
    void Show(const auto& awards, const Spaces& spaces, const auto& fill)
    {
        for (int i = 0; i < int(awards.size()); ++i)
            fill(*CellAt(i, spaces).Find<Cell>(), awards[std::size_t(i)]);
        for (std::size_t i = awards.size(); i < m_cells.size(); ++i)
            m_cells[i]->SetActive(false);
    }

private:
    engine::Object& CellAt(int index, const Spaces& spaces);

    std::string m_cell;
    engine::ObjectRef<engine::Object> m_parent;
    std::vector<engine::ObjectRef<engine::Object>> m_cells;
};

} // namespace modules::awards
