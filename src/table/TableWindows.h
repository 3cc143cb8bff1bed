#pragma once

#include "game/GameServices.h"
#include "ui/windows/IWindowsManager.h"

namespace table
{

class GameWindowController;

/// Opens what a game shows over its table.
class TableWindows final : public game::IGameWindows
{
public:
    explicit TableWindows(ui::IWindowsManager& windows) : m_windows(windows) {}

    bool IsGameOnTop() const override;
    void OpenIntro(std::function<void()> onClosed) override;
    void OpenDoubleScore(
        const game::DoubleScoreWindowSettings& settings, std::function<void(bool)> onAnswered) override;

private:
    /// None while another window covers it.
    const GameWindowController* GameWindow() const;
    void WhenGameIsOnTop(std::function<void()> goOn);

    ui::IWindowsManager& m_windows;
    engine::Subscription m_windowOpened;
};

} // namespace table
