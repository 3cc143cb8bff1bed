#include "table/window/GameWindowCubeIndicator.h"

#include "engine/Type.h"

namespace table
{

void GameWindowCubeIndicator::SetCube(int cube)
{
    const std::string text = fmt::format("x{}", cube);
    m_text->SetText(text);
    Place().SetSize(engine::Axis::Horizontal, std::max(m_minWidth, float(text.size()) * m_symbolWidth));
}

void GameWindowCubeIndicator::Show(bool isShown)
{
    if (std::exchange(m_isShown, isShown) == isShown) return;

    constexpr float Duration = 0.5f; // seconds
    m_running.Kill();
    m_running = engine::Tween::Scale(
        *this, isShown ? 1 : 0, Duration, isShown ? engine::Ease::OutBack : engine::Ease::InOutExpo);
}

} // namespace table

template struct engine::Registered<table::GameWindowCubeIndicator>;
