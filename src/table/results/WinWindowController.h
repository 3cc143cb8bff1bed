#pragma once

#include "table/results/WinWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

struct WinWindowData
{
    /// None at the end of the tutorial.
    std::optional<game::WinWindowSettings> Result;
    std::optional<DoubleDiceStatistics> Doublets;
    /// Without it a new game begins in the menu.
    ui::Action OnNewGame;
};

/// Ends a match. Only its buttons lead on.
class WinWindowController final : public ui::AbstractWindowController<WinWindowView>,
                                  public ui::IOpen<WinWindowData>
{
public:
    std::string ScreenId() const override { return "win_screen"; }
    void Open(const WinWindowData& data) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    void GoToMenu();

    WinWindowData m_data;
    std::vector<engine::Subscription> m_subscriptions;
};

} // namespace table
