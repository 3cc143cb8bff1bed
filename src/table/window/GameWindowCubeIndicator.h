#pragma once

#include "engine/Tween.h"
#include "engine/canvas/Text.h"

namespace table
{

/// Says beside a player's points that they own the cube, and what it is worth. At first it is hidden.
class GameWindowCubeIndicator final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Text", &GameWindowCubeIndicator::m_text);
        type("SymbolWidth", &GameWindowCubeIndicator::m_symbolWidth);
        type("MinWidth", &GameWindowCubeIndicator::m_minWidth);
    }

    void SetCube(int cube);
    void Show(bool isShown);

protected:
    void OnCreated() override { Place().SetScale(0); }

private:
    engine::ObjectRef<engine::Text> m_text;
    float m_symbolWidth = 11;
    float m_minWidth = 24;
    bool m_isShown = false;
    engine::Tween m_running;
};

} // namespace table
