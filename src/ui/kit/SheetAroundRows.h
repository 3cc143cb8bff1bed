#pragma once

#include "engine/canvas/Layout.h"

namespace ui
{

/// Beside a list's layout: lets the sheet that holds it end a little below the last row that is shown.
class SheetAroundRows final : public engine::Component, public engine::ILayoutController
{
public:
    static void Describe(auto& type)
    {
        type("Sheet", &SheetAroundRows::m_sheet);
        type("RoomAround", &SheetAroundRows::m_roomAround);
    }

    void Arrange(engine::Axis axis) override;

private:
    engine::ObjectRef<engine::Object> m_sheet;
    /// Above and below the rows together.
    float m_roomAround = 0;
};

} // namespace ui
