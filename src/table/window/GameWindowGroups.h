#pragma once

#include "engine/Component.h"
#include "engine/Tween.h"

namespace table
{

/// Spreads the groups of the game's screen over a taller one, and moves them together for the banner.
class GameWindowGroups final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type)
    {
        type("Groups", &GameWindowGroups::m_groups);
        type("ButtonsGrow", &GameWindowGroups::m_buttonsGrow);
    }

    void ShowBanner(bool isShown);
    void OnSizeChanged() override { Arrange(); }

protected:
    void OnCreated() override;

private:
    void Arrange();

    /// From the upper one down; each is named as the layout calls it.
    std::vector<engine::ObjectRef<engine::Object>> m_groups;
    /// How far each moves for the banner, downwards.
    std::vector<float> m_bannerMoves;
    /// By so much the last group, that of the buttons, is larger while there is no banner; a taller screen
    /// adds to it.
    float m_buttonsGrow = 0;
    float m_buttonsHeight = 0; ///< where they are drawn, above the middle
    float m_drawnHeight = 0;
    float m_bannerShare = 0;
    engine::Tween m_running;
};

} // namespace table
