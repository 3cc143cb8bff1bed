/*
 * Fits the sheet's height to the preferred height of this object plus a fixed room, in the
 * vertical pass only.
 */
#include "ui/kit/SheetAroundRows.h"

#include "engine/Type.h"

namespace ui
{

void SheetAroundRows::Arrange(engine::Axis axis)
{
    if (axis != engine::Axis::Vertical) return;

    engine::Placement& sheet = m_sheet->Place();
    sheet.SetSizeDelta({sheet.SizeDelta().X, PreferredSizeOf(Owner(), axis) + m_roomAround});
}

} // namespace ui

template struct engine::Registered<ui::SheetAroundRows>;
