#include "table/window/GameWindowCubeIndicator.h"

#include "engine/Type.h"

namespace table
{

void GameWindowCubeIndicator::SetCube(int cube)
{
    const std::string value = fmt::to_string(cube);
    m_text->SetText("\u00D7" + value); // after a letter x, Arabic figures would stay Western
    Place().SetSize(engine::Axis::Horizontal, std::max(m_minWidth, float(1 + value.size()) * m_symbolWidth));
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
