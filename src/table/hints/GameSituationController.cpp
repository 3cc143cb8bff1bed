#include "table/hints/GameSituationController.h"

#include "analytics/AnalyticsController.h"

namespace table
{

using analytics::AnalyticsController;

namespace
{

/// The game waits until the text was read.
class GameSituationWithPopover final : public GameSituationController
{
public:
    using GameSituationController::GameSituationController;

    void Run(const GameSituationMoment& moment, Continue goOn) override
    {
        if (Look().WaitsForHome)
            Shared().Scene.StartRoutine(ShowAfterHome(moment, std::move(goOn)));
        else
            Show(moment, std::move(goOn));
    }

private:
    const PopoverLook& Look() const { return std::get<PopoverLook>(Situation().Look); }

    engine::Routine ShowAfterHome(GameSituationMoment moment, Continue goOn)
    {
        const UiHomeLayout& home = Shared().Window.View().Board().UserHome();
        co_await engine::Until([&home] { return !home.IsAnimating(); });
        Show(moment, std::move(goOn));
    }

    void Show(const GameSituationMoment& moment, Continue goOn)
    {
        Begin();
        const HintServices& hints = Shared().Hints;
        hints.PopoverController.ShowWithButton(
            Look().TextKey, "common_ok",
            [this, moment, goOn = std::move(goOn)]
            {
                End("continue");
                if (Look().OnOk) Look().OnOk(Shared(), moment);
                // First: what comes next may dim the table again.
                Shared().Hints.BackgroundController.Hide();
                if (goOn) goOn();
            },
            [this] { Shared().Window.SetIsExplaining(false); });
        hints.PopoverController.SetTextSize(Look().TextSize);
        hints.BackgroundController.Show(Look().ElementsAboveBackground, BoardTouches::Blocked);
        if (Look().LightUp) Look().LightUp(Shared(), moment);
        Shared().Window.SetIsExplaining(true);
    }
};

/// The game goes on beside it. While another window covers the table, the tip waits.
class GameSituationWithTooltip final : public GameSituationController
{
public:
    using GameSituationController::GameSituationController;

    void Run(const GameSituationMoment& moment, Continue goOn) override
    {
        if (IsGameOnTop())
            Show(moment);
        else
            m_windowOpened = Shared().Windows.OpenWindow().Subscribe(
                [this, moment](ui::IWindowController&)
                {
                    if (!IsGameOnTop()) return;

                    m_windowOpened.End();
                    Show(moment);
                });
        if (goOn) goOn();
    }

private:
    bool IsGameOnTop() const { return Shared().Windows.GetTop() == &Shared().Window; }

    void Show(const GameSituationMoment& moment)
    {
        const auto& look = std::get<TooltipLook>(Situation().Look);
        Begin();
        Shared().Hints.TooltipController.Show(look.Place(Shared(), moment), look.Type,
            look.ClosesByTimer ? TooltipClosing::ByTapOrTimer : TooltipClosing::ByTap,
            [this](bool isByTimer) { End(isByTimer && Situation().IsTimerReported ? "" : "continue"); });
    }

    engine::Subscription m_windowOpened;
};

} // namespace

std::unique_ptr<GameSituationController> GameSituationController::Create(
    const GameSituationsSharedData& shared, GameSituation situation)
{
    if (std::holds_alternative<PopoverLook>(situation.Look))
        return std::make_unique<GameSituationWithPopover>(shared, std::move(situation));
    return std::make_unique<GameSituationWithTooltip>(shared, std::move(situation));
}

bool GameSituationController::IsActive(GameSituationHook hook, const GameSituationMoment& moment) const
{
    return std::ranges::find(m_situation.Hooks, hook) != m_situation.Hooks.end() &&
           !(m_situation.WasShown && m_situation.WasShown(m_shared.Tutorial())) &&
           m_situation.IsActive(m_shared, moment);
}

void GameSituationController::Begin()
{
    if (m_situation.SetShown) m_situation.SetShown(m_shared.Profile);
    if (std::exchange(m_isRunning, true) || m_situation.ScreenId.empty()) return;

    AnalyticsController::SendGScreen(m_situation.ScreenId);
    if (m_situation.IsReportedTwice) AnalyticsController::SendGScreen(m_situation.ScreenId);
}

void GameSituationController::End(std::string_view action)
{
    if (std::exchange(m_isRunning, false) && !m_situation.ScreenId.empty())
        AnalyticsController::SendGScreenAction(m_situation.ScreenId, action);
}

} // namespace table
