/*
 * Opens the intro and the double score offer, and holds work back until the game's window is the
 * top one. Both go through WhenGameIsOnTop, which goes on at once or looks again whenever a window
 * opens. OpenIntro waits after opening its window, OpenDoubleScore before.
 */
#include "table/TableWindows.h"

#include "table/window/DoubleScoreWindowController.h"
#include "table/window/GameWindowController.h"
#include "table/window/IntroWindowController.h"

namespace table
{

const GameWindowController* TableWindows::GameWindow() const
{
    // Null both when another window is on top and when there is none.
    return dynamic_cast<const GameWindowController*>(m_windows.GetTop());
}

bool TableWindows::IsGameOnTop() const
{
    const GameWindowController* game = GameWindow();
    return game && !game->IsUnderAdvertisement();
}

void TableWindows::WhenGameIsOnTop(std::function<void()> goOn)
{
    if (GameWindow()) return goOn();

    m_windowOpened = m_windows.OpenWindow().Subscribe(
        [this, goOn = std::move(goOn)](ui::IWindowController&)
        {
            if (!GameWindow()) return;

            // The wait ends before goOn runs, so one request goes on once, however many windows
            // open later.
            m_windowOpened.End();
            goOn();
        });
}

void TableWindows::OpenIntro(std::function<void()> onClosed)
{
    m_windows.Open<IntroWindowController>(true);
    WhenGameIsOnTop(std::move(onClosed));
}

/// The board decides the answer, so nobody is asked who can't see it.
void TableWindows::OpenDoubleScore(
    const game::DoubleScoreWindowSettings& settings, std::function<void(bool)> onAnswered)
{
    WhenGameIsOnTop(
        [this, settings, onAnswered = std::move(onAnswered)]
        {
            // The card lies where the buttons are.
            const engine::ObjectRef table(GameWindow()->View());
            table->ShowButtons(false);
            const auto goOn = [table, onAnswered](bool isAccepted)
            {
                // The view may be gone by the time of the answer; the buttons are then skipped,
                // but onAnswered is still called.
                if (table) table->ShowButtons(true);
                if (onAnswered) onAnswered(isAccepted);
            };
            m_windows.OpenWith<DoubleScoreWindowController>(DoubleScoreOffer{settings, goOn}, true);
        });
}

} // namespace table
