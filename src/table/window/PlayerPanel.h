#pragma once

#include "engine/canvas/Image.h"
#include "table/window/GameWindowCubeIndicator.h"
#include "table/window/UiPipsLeftPanelView.h"

namespace table
{

/// A player beside the board: face, pips to go, points in the match, and the cube while they own it.
class PlayerPanel final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Avatar", &PlayerPanel::m_avatar);
        type("Points", &PlayerPanel::m_points);
        type("PipsLeft", &PlayerPanel::m_pipsLeft);
        type("Cube", &PlayerPanel::m_cube);
    }

    void SetAvatar(const engine::Sprite& avatar) { m_avatar->SetSprite(avatar); }
    void SetPoints(int points) { m_points->SetText(fmt::to_string(points)); }
    UiPipsLeftPanelView& PipsLeft() const { return *m_pipsLeft; }
    GameWindowCubeIndicator& Cube() const { return *m_cube; }

private:
    engine::ObjectRef<engine::Image> m_avatar;
    engine::ObjectRef<engine::Text> m_points;
    engine::ObjectRef<UiPipsLeftPanelView> m_pipsLeft;
    engine::ObjectRef<GameWindowCubeIndicator> m_cube;
};

} // namespace table
