#pragma once

#include "engine/Subscriptions.h"
#include "table/results/WinWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace table
{

/// Ends a match, or a level of a live module. Opened without a result it ends the tutorial. Only its buttons
/// lead on.
class WinWindowController final : public ui::AbstractWindowController<WinWindowView>,
                                  public ui::IOpen<game::WinWindowSettings>
{
public:
    std::string ScreenId() const override { return "win_screen"; }
    void Open(const game::WinWindowSettings& settings) override;

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    /// Not again when the window only comes back.
    void Announce() const;
    void GoToMenu();

    std::optional<game::WinWindowSettings> m_settings;
    engine::Subscriptions m_subscriptions;
};

} // namespace table
