/*
 * Runs the start screen: it starts or continues a game, opens settings, awards and the daily
 * challenge, and hands the row of banners to the modules. Input, links and pop-ups are tied to
 * being subscribed, while badges and banners follow show and hide. On its first show the menu
 * tries a waiting link, and only if none is taken does it lead back to the module that was played
 * last. The calendar is opened in two steps: the request is stored, and hiding the menu carries it
 * out.
 */
#include "shell/menu/MainMenuWindowController.h"

#include "ads/AdsPlacements.h"
#include "core/ApplicationUtils.h"
#include "profile/SmallSettings.h"
#include "profile/TutorialSettings.h"
#include "shell/menu/SettingsWindowController.h"
#include "sound/PlaybackController.h"

namespace shell
{

using modules::daily_challenge::ShowCalendarPlacement;

// Both members take parts of `m_services`, which is declared before them and must stay so. Modules
// that the container lacks are null here.
MainMenuWindowController::MainMenuWindowController()
    : m_popups(core::ProjectContext::GetAll<IPopupProvider>(), m_services.Ads),
      m_deeplinks({core::ProjectContext::GetInstance<IMenuLiveOps>(),
                      core::ProjectContext::GetInstance<IMenuTournaments>(),
                      core::ProjectContext::GetInstance<IMenuEventsCore>()},
          m_services.Deeplinks, m_services.GameMode, m_services.App)
{
}

/// New players shall find the board first.
bool MainMenuWindowController::IsBannersVisible() const
{
    // With the new onboarding, one finished game isn't enough: the count has to reach 2, unless
    // the player is experienced already.
    return !m_services.Params.IsNewOnboardingEnabled() ||
           m_services.Profile.TutorialSettings.UserExperienceLevel() ==
               profile::UserExperienceLevel::Experienced ||
           m_services.Profile.AnalyticsSettings.GameNumberComplete > 1;
}

void MainMenuWindowController::OnInit()
{
    m_services.Analytics.SendGStartScreen();
    analytics::AnalyticsController::SendGScreen("start_screen");
    m_startNewGameLogic = StartNewGameLogicFactory::Create(
        m_services.Params, m_services.Profile, Manager(), m_services.GameMode);
    // Decided once for this menu. For a new player the list stays empty, and the loops over it
    // elsewhere do nothing.
    if (IsBannersVisible()) m_banners = core::ProjectContext::GetAll<IMenuBanners>();
    for (IMenuBanners* module : m_banners)
        module->InitializeBanners(GetViewAs().Banners());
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
    // Without the module there is no handler, and `ShowAwards` hides the button.
    if (m_awards)
        m_subscriptions.Listen(
            view.AwardsButton().Clicked, [this] { m_awards->OpenAwardsScreen(Manager()); });
    view.TabBar().Subscribe(
        [this](ui::TabBarButtonType tab)
        {
            if (tab == ui::TabBarButtonType::DailyChallenge)
                ShowDailyChallengeCalendar(ShowCalendarPlacement::start_screen, true);
        },
        [] { sound::PlaybackController::PlaySound(sound::SoundType::BtnTap); });
    m_subscriptions.Listen(
        m_services.Zendesk.UpdateMessagesCount(), [this](int count) { GetViewAs().SetMessages(count); });
    // The count may have changed while the player was elsewhere, so it is read again when the
    // focus returns.
    m_subscriptions.Listen(m_services.App.EngineFocusChanged(),
        [this](bool hasFocus)
        {
            if (hasFocus) GetViewAs().SetMessages(m_services.UnreadMessages());
        });
    view.SetHasProgress(m_services.Profile.HasRoundOrLevelProgress());
    for (IMenuBanners* module : m_banners)
        module->SubscribeBanners();
    view.Banners().Subscribe();
    // Being subscribed isn't enough: a link that comes while the menu is covered or hidden is left
    // for a later attempt.
    m_deeplinks.Subscribe([this] { return Manager().GetTop() == this && IsShown(); });
    view.StartRoutine(GreetOrListen());
}

/// When what the menu has opened in this frame is there.
engine::Routine MainMenuWindowController::GreetOrListen()
{
    // The window may be gone when the routine resumes, so it is reached through a reference that
    // can be tested, not through `this`.
    const engine::ObjectRef self = *this;
    co_await engine::EndOfFrame();
    // It may also have been covered within the frame. Providers begin to listen only when none of
    // them has greeted.
    if (self && IsSubscribed() && !m_popups.TryShowPopUp()) m_popups.Subscribe();
}

void MainMenuWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_welcomeController.Dispose();
    // The view can be gone already by now, while the modules and the handler still have to be
    // released.
    if (auto* view = TryGetViewAs())
    {
        view->TabBar().Unsubscribe();
        view->Banners().Unsubscribe();
    }
    for (IMenuBanners* module : m_banners)
        module->UnsubscribeBanners();
    m_deeplinks.Unsubscribe();
    m_popups.Unsubscribe();
    m_subscriptions.clear();
}

void MainMenuWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    GetViewAs().SetMessages(m_services.UnreadMessages());
    m_services.Profile.SetDefaultSaveKey();
    ShowAwards();
    GetViewAs().SetHasDailyChallenge(m_dailyChallenge != nullptr);
    for (IMenuBanners* module : m_banners)
        module->ShowBanners();
    GetViewAs().Banners().ShowKnown();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
    m_welcomeController.OnMainMenuWindowShow(GetViewAs(), Manager());
    // Stays last, since both calls can lead away from the menu. The flag is cleared before them,
    // so a later show of the same menu tries neither.
    if (std::exchange(m_isFirstTimeShown, false) && !m_deeplinks.TryOpenDeepLink()) ReturnToModule();
}

void MainMenuWindowController::AfterShow()
{
    // What `OnShow` opened may have hidden the menu again.
    if (IsShown()) GetViewAs().Banners().Show();
}

void MainMenuWindowController::OnHide(bool playAnimation, ui::Action onComplete)
{
    m_unwatchedCountChanged.End();
    for (IMenuBanners* module : m_banners)
        module->HideBanners();
    if (auto* view = TryGetViewAs()) view->Banners().Hide();
    // The stored request is moved out at once, so it runs for this hide only. The calendar opens
    // after `onComplete`, when the window is done with hiding.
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
    // An empty handler, so that Back does nothing here, where the menu's own would send the
    // program to the background.
    Manager().SetOnEscape([] {}); // the game loads

    const auto& tutorial = m_services.Profile.TutorialSettings;
    const bool isStillLearning = tutorial.IsFirstOnboardingRound && tutorial.IsInexperiencedPlayer();
    m_services.GameMode.StartGame(std::make_shared<game::DefaultGameData>(), {},
        isStillLearning ? "" : ads::AdsPlacements::GameContinueInter);
}

void MainMenuWindowController::ShowAwards()
{
    // No module and no unwatched awards are different: no value hides the button, while 0 leaves
    // it.
    const auto show = [this]
    { GetViewAs().SetAwards(m_awards ? std::optional(m_awards->GetTotalUnwatched()) : std::nullopt); };
    show();
    // Shown first and subscribed after, with the same function. `OnHide` ends this, so each show
    // subscribes anew.
    if (m_awards) m_unwatchedCountChanged = m_awards->UnwatchedCountChanged().Subscribe(show);
}

void MainMenuWindowController::ShowDailyChallengeCalendar(
    ShowCalendarPlacement placement, bool resetsSelectedMonth)
{
    // It runs when the menu has gone, so it holds the manager and the module but not `this`. The
    // module must exist: the pointer is used without a check.
    m_openCalendar = [&windows = Manager(), module = m_dailyChallenge, placement, resetsSelectedMonth]
    {
        if (!module->OpenCalendar(placement, resetsSelectedMonth)) windows.Open<MainMenuWindowController>();
    };
    // Must follow the assignment, because hiding the menu is what takes the request.
    Manager().CloseAll();
}

/// To the one whose level was played last. It may close the menu before it finds that it can't open its
/// screen.
void MainMenuWindowController::ReturnToModule()
{
    const bool isOpened = m_services.GameMode.ReturnToModule(Manager());
    // A refusal alone isn't enough: a menu that is still open is kept, and a new one is made only
    // when no window is left.
    if (!isOpened && !Manager().GetTop()) Manager().Open<MainMenuWindowController>();
}

} // namespace shell
