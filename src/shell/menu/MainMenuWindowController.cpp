#include "shell/menu/MainMenuWindowController.h"

#include "ads/AdsPlacements.h"
#include "core/ApplicationUtils.h"
#include "shell/menu/SettingsWindowController.h"
#include "sound/PlaybackController.h"

namespace shell
{

void MainMenuWindowController::OnInit()
{
    m_services.Analytics.SendGStartScreen();
    analytics::AnalyticsController::SendGScreen("start_screen");
    m_startNewGameLogic = StartNewGameLogicFactory::Create(
        m_services.Params, m_services.Profile, Manager(), m_services.GameMode);
}

void MainMenuWindowController::OnSubscribe()
{
    Manager().SetOnEscape(core::ApplicationUtils::GoToBackground);

    MainMenuWindowView& view = GetViewAs();
    for (const auto& button : view.NewGameButtons())
        m_subscriptions.Listen(button->Clicked, [this] { StartNewGame(); });
    m_subscriptions.Listen(view.ContinueButton().Clicked, [this] { ContinueGame(); });
    m_subscriptions.Listen(view.SettingsButton().Clicked,
        [this]
        {
            m_services.App.AppSettingsPressed();
            analytics::AnalyticsController::SendGScreenAction("start_screen", "settings");
            SettingsWindowController::OpenIn(Manager());
        });
    if (m_awards)
        m_subscriptions.Listen(
            view.AwardsButton().Clicked, [this] { m_awards->OpenAwardsScreen(Manager()); });
    view.TabBar().Subscribe(
        [this](ui::TabBarButtonType tab)
        {
            if (tab == ui::TabBarButtonType::DailyChallenge)
                ShowDailyChallengeCalendar(ShowCalendarPlacement::StartScreen, true);
        },
        [] { sound::PlaybackController::PlaySound(sound::SoundType::BtnTap); });
    m_subscriptions.Listen(
        m_services.Zendesk.UpdateMessagesCount(), [this](int count) { GetViewAs().SetMessages(count); });
    m_subscriptions.Listen(m_services.App.EngineFocusChanged(),
        [this](bool hasFocus)
        {
            if (hasFocus) GetViewAs().SetMessages(m_services.UnreadMessages());
        });
    view.SetHasProgress(m_services.Profile.HasRoundOrLevelProgress());
}

void MainMenuWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    if (auto* view = TryGetViewAs()) view->TabBar().Unsubscribe();
    m_subscriptions.clear();
}

void MainMenuWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    GetViewAs().SetMessages(m_services.UnreadMessages());
    m_services.Profile.SetDefaultSaveKey();
    ShowAwards();
    GetViewAs().SetHasDailyChallenge(m_dailyChallenge != nullptr);
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
    if (std::exchange(m_isFirstTimeShown, false)) ReturnToModule();
}

void MainMenuWindowController::OnHide(bool playAnimation, ui::Action onComplete)
{
    m_unwatchedCountChanged.End();
    AbstractWindowController::OnHide(playAnimation,
        [onComplete = std::move(onComplete), openCalendar = std::exchange(m_openCalendar, nullptr)]
        {
            if (onComplete) onComplete();
            if (openCalendar) openCalendar();
        });
}

void MainMenuWindowController::StartNewGame()
{
    m_services.Profile.SetDefaultSaveKey();
    m_startNewGameLogic->StartNewGame();
}

void MainMenuWindowController::ContinueGame()
{
    m_services.Profile.SetDefaultSaveKey();
    analytics::AnalyticsController::SendGScreenAction("start_screen", "continue_game");
    Manager().SetOnEscape([] {}); // the game loads

    const auto& tutorial = m_services.Profile.TutorialSettings;
    const bool isStillLearning = tutorial.IsFirstOnboardingRound && tutorial.IsInexperiencedPlayer();
    m_services.GameMode.StartGame(game::GameModeType::Default, std::make_shared<game::DefaultGameData>(), {},
        isStillLearning ? "" : ads::AdsPlacements::GameContinueInter);
}

void MainMenuWindowController::ShowAwards()
{
    const auto show = [this]
    { GetViewAs().SetAwards(m_awards ? std::optional(m_awards->GetTotalUnwatched()) : std::nullopt); };
    show();
    if (m_awards) m_unwatchedCountChanged = m_awards->UnwatchedCountChanged().Subscribe(show);
}

void MainMenuWindowController::ShowDailyChallengeCalendar(
    ShowCalendarPlacement placement, bool resetsSelectedMonth)
{
    m_openCalendar = [module = m_dailyChallenge, placement, resetsSelectedMonth]
    { module->OpenCalendar(placement, resetsSelectedMonth); };
    Manager().CloseAll();
}

void MainMenuWindowController::ReturnToModule()
{
    TryReturnToDailyChallenge() || TryReturnToLiveOps() || TryReturnToEventsCore();
}

bool MainMenuWindowController::TryReturnToDailyChallenge()
{
    const auto* data = dynamic_cast<const game::DailyChallengeGameData*>(&m_services.GameMode.GameData());
    if (!m_dailyChallenge || !data || !data->HasLevelProgress() || !m_dailyChallenge->WasPlayedFromCalendar())
        return false;

    ShowDailyChallengeCalendar(ShowCalendarPlacement::GameScreen, false);
    return true;
}

bool MainMenuWindowController::TryReturnToLiveOps()
{
    const auto* data = dynamic_cast<const game::LiveOpsGameData*>(&m_services.GameMode.GameData());
    if (!m_liveOps || !data || !m_liveOps->HasCurrentEvent()) return false;

    Manager().CloseAll();
    if (data->LevelProgress <= 0)
        m_liveOps->OpenLiveOpsScreenFromLoseScreen();
    else if (data->LevelProgress < 1)
        m_liveOps->OpenLiveOpsScreenFromGame();
    else
        m_liveOps->OpenLiveOpsScreenFromWinScreen();
    return true;
}

bool MainMenuWindowController::TryReturnToEventsCore()
{
    if (!m_eventsCore || !dynamic_cast<const game::EventsCoreGameData*>(&m_services.GameMode.GameData()))
        return false;

    m_eventsCore->OpenEventScreen(MainMenuScreenId);
    return true;
}

} // namespace shell
