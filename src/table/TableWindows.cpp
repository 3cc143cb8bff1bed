#include "table/TableWindows.h"

#include "table/window/DoubleScoreWindowController.h"
#include "table/window/GameWindowController.h"
#include "table/window/IntroWindowController.h"

namespace table
{

bool TableWindows::IsGameOnTop() const
{
    return dynamic_cast<const GameWindowController*>(m_windows.GetTop()) != nullptr;
}

void TableWindows::OpenIntro(std::function<void()> onClosed)
{
    m_windows.Open<IntroWindowController>(true);
    m_introClosed = m_windows.OpenWindow().Subscribe(
        [this, onClosed = std::move(onClosed)](ui::IWindowController&)
        {
            if (!IsGameOnTop()) return;

            m_introClosed.End();
            onClosed();
        });
}

void TableWindows::OpenDoubleScore(
    const game::DoubleScoreWindowSettings& settings, std::function<void(bool)> onAnswered)
{
    m_windows.OpenWith<DoubleScoreWindowController>(DoubleScoreOffer{settings, std::move(onAnswered)}, true);
}

} // namespace table
