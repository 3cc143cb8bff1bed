#pragma once

#include "shell/menu/GameOptionsPoints.h"
#include "table/window/PopupView.h"
#include "ui/controls/VellToggle.h"

namespace shell
{

class GameOptionsWindowView final : public table::PopupView
{
public:
    static void Describe(auto& type)
    {
        PopupView::Describe(type);
        type("PointsFromOne", &GameOptionsWindowView::m_pointsFromOne);
        type("PointsFromThree", &GameOptionsWindowView::m_pointsFromThree);
        type("CubeToggle", &GameOptionsWindowView::m_cubeToggle);
    }

    /// The row that is shown now.
    GameOptionsPoints& Points() const;
    ui::VellToggle& CubeToggle() const { return *m_cubeToggle; }
    /// Without a match to one point the shortest goes to three.
    GameOptionsPoints& ShowPoints(bool hasOnePointGame);

private:
    engine::ObjectRef<GameOptionsPoints> m_pointsFromOne;
    engine::ObjectRef<GameOptionsPoints> m_pointsFromThree;
    engine::ObjectRef<ui::VellToggle> m_cubeToggle;
};

} // namespace shell
