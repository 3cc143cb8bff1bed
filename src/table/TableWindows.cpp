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
    // The card lies where the buttons are.
    const auto* game = dynamic_cast<const GameWindowController*>(m_windows.GetTop());
    const engine::ObjectRef<GameWindowView> table(game ? &game->View() : nullptr);
    if (table) table->ShowButtons(false);
    const auto goOn = [table, onAnswered = std::move(onAnswered)](bool isAccepted)
    {
        if (table) table->ShowButtons(true);
        if (onAnswered) onAnswered(isAccepted);
    };
    m_windows.OpenWith<DoubleScoreWindowController>(DoubleScoreOffer{settings, goOn}, true);
}

} // namespace table
