/*
 * Rounds the active rows of a list by their position, on enabling and whenever the children
 * change. Rows are collected first, since the last must be known: three get Top, None and Bottom,
 * a single one Around.
 */
#include "ui/kit/JoinedRows.h"

#include "engine/Type.h"
#include "ui/controls/VellRoundedUiElement.h"

namespace ui
{

void JoinedRows::OnChildrenChanged()
{
    std::vector<ui::VellRoundedUiElement*> rows;
    for (const auto& child : Owner().Children())
        if (auto* row = child->Find<ui::VellRoundedUiElement>(); row && child->IsActiveSelf())
            rows.push_back(row);

    for (auto* row : rows)
    {
        using enum ui::ButtonRounding;
        const bool isFirst = row == rows.front(), isLast = row == rows.back();
        row->SetRounding(isFirst ? (isLast ? Around : Top) : (isLast ? Bottom : None));
    }
}

} // namespace ui

template struct engine::Registered<ui::JoinedRows>;
