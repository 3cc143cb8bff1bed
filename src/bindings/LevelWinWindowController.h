#pragma once

#include "engine/Subscriptions.h"
#include "table/results/WinWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace bindings
{

/// How a level of a live module has ended.
struct LevelWinSettings
{
    struct Colours
    {
        engine::Colour Top, Middle, Bottom;
    };

    game::WinWindowSettings Result;
    /// As the statistics call it: "lo", "events_core".
    std::string Module;
    /// Of the event; without them the window keeps its own.
    std::optional<Colours> EventColours;
};

/// The end of a match in an event's colours. From here the player goes back to the event, or plays the level
/// again.
class LevelWinWindowController final : public ui::AbstractWindowController<table::WinWindowView>,
                                       public ui::IOpen<LevelWinSettings>
{
public:
    std::string ScreenId() const override { return m_settings.Module + "_win_screen"; }
    void Open(const LevelWinSettings& settings) override;

protected:
    void OnShow(bool playAnimation, ui::Action onComplete) override;
    void OnHide(bool playAnimation, ui::Action onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override { m_subscriptions.clear(); }

private:
    std::string StatisticsId() const;

    LevelWinSettings m_settings;
    engine::Subscriptions m_subscriptions;
};

} // namespace bindings
