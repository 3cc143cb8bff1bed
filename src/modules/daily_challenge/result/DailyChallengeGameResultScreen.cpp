#include "modules/daily_challenge/result/DailyChallengeGameResultScreen.h"

#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/DailyChallengeTexts.h"
#include "sound/PlaybackController.h"
#include "ui/windows/UiSceneSettings.h"

namespace modules::daily_challenge
{

namespace
{

std::string PlayedLevelId()
{
    const auto* controller = DailyChallengeContext::GetInstance<DailyChallengeController>();
    return controller ? controller->AppStateSender.LevelId() : std::string();
}

} // namespace

void DailyChallengeGameResultScreen::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_clicks.clear();
}

void DailyChallengeGameResultScreen::EndInput()
{
    m_clicks.clear();
    Manager().SetOnEscape([] {});
}

void DailyChallengeWinScreen::OnShow(bool playAnimation, ui::Action onComplete)
{
    GetViewAs().ShowWon(DayText(Settings().Day), Settings().Picture, Settings().Widgets);
    if (TakeFirstShow())
    {
        DailyChallengeAnalytics::DailyChallengeWinScreen(Settings().Widgets, PlayedLevelId(), Settings().Day);
        sound::PlaybackController::PlaySound("CupScreenAnimation");
    }
    else
        GetViewAs().EndCelebration();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void DailyChallengeWinScreen::OnSubscribe()
{
    Manager().SetOnEscape([this] { NextLevel(); });
    Clicks().Listen(GetViewAs().ContinueButton().Clicked, [this] { NextLevel(); });
    GetViewAs().SubscribeWidgets();
}

void DailyChallengeWinScreen::NextLevel()
{
    EndInput();
    GetViewAs().LeaveStar(
        [self = engine::ObjectRef<DailyChallengeWinScreen>(*this)]
        {
            if (self) self->GoToCalendar();
        });
}

void DailyChallengeLoseScreen::OnShow(bool playAnimation, ui::Action onComplete)
{
    const int completedPercent = int(std::clamp(Settings().Progress, 0.f, 1.f) * 100);
    GetViewAs().ShowLost(completedPercent, Settings().Widgets);
    if (TakeFirstShow())
    {
        DailyChallengeAnalytics::DailyChallengeLoseScreen(
            Settings().Widgets, completedPercent, PlayedLevelId(), Settings().Day);
    }
    else
        GetViewAs().EndCelebration();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void DailyChallengeLoseScreen::OnSubscribe()
{
    using Action = DailyChallengeAnalytics::LoseScreenAction;
    const auto leave = [this](Action action, const std::function<void()>& go)
    {
        return [this, action, go]
        {
            DailyChallengeAnalytics::DailyChallengeLoseScreenClose(Settings().Widgets, action);
            EndInput();
            go();
        };
    };
    const auto goToCalendar = [this] { GoToCalendar(); };
    Manager().SetOnEscape(leave(Action::back, goToCalendar));
    Clicks().Listen(GetViewAs().CalendarButton().Clicked, leave(Action::calendar, goToCalendar));
    Clicks().Listen(
        GetViewAs().RestartButton().Clicked, leave(Action::restart, [this] { Settings().OnRestart(); }));
    GetViewAs().SubscribeWidgets();
}

std::shared_ptr<ui::UiSceneSettingsBase> DailyChallengeResultSceneSettings()
{
    return std::make_shared<ui::UiSceneSettingsLazy>(
        ui::UiSceneSettingsLazy::DevicePrefabsLazy{
            .Views = {{"daily/result_window", "DailyChallengeResultView"}}},
        ui::UiSceneSettingsLazy::DevicePrefabsLazy{
            .Views = {{"daily/result_window_tablet", "DailyChallengeResultView"}}});
}

} // namespace modules::daily_challenge
