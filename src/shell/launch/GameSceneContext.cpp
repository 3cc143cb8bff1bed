#include "shell/launch/GameSceneContext.h"

#include "ads/AdsPlacements.h"
#include "ads/GameAdsManager.h"
#include "ads/ProjectVibrationController.h"
#include "analytics/MetricController.h"
#include "bindings/LiveModules.h"
#include "bindings/rateus/RateUsWrapper.h"
#include "bindings/rewarded/RewardedWrapper.h"
#include "engine/Screen.h"
#include "engine/Type.h"
#include "engine/canvas/Canvas.h"
#include "game/GameConfigManager.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/SmallSettings.h"
#include "profile/TutorialSettings.h"
#include "shell/action_sheet/ActionSheetWindowController.h"
#include "shell/emotions/EmotionsWindowController.h"
#include "shell/launch/GameProgressInterController.h"
#include "shell/menu/MenuSceneSettings.h"
#include "shell/menu/SettingsWindowController.h"
#include "table/TableSceneSettings.h"
#include "table/results/DoubleDiceStatistics.h"
#include "table/results/FinishRoundWindowController.h"
#include "table/results/WinScreenWidgetsProvider.h"
#include "table/window/AvatarsContainer.h"

namespace shell
{

using modules::rateus::RateEventType;
using modules::rateus::RateUsController;
using profile::UserProfileManager;

namespace
{

constexpr float DelayBeforeOpenWinWindow = 0.5f; // seconds
constexpr double WinIsSeenFor = 2;               // seconds, before anything is asked
constexpr double ResultIsNewFor = 0.6;           // seconds, in which no button of it can be meant

void CountForRating(bool isWon)
{
    auto* rateUs = core::ProjectContext::GetInstance<RateUsController>();
    if (!rateUs || core::Need<UserProfileManager>().GameSettings.TotalLevelAttempts < 1) return;

    // Whoever loses the very first game isn't to wait longer for it.
    const bool isSuccess = isWon || rateUs->Logic.SuccessCounter() == 0;
    rateUs->Logic.RegisterEvent(isSuccess ? RateEventType::Success : RateEventType::Failure);
}

/// After a long sleep the menu comes, and this scene still has the rest of a frame. What it opened then would
/// lie over the menu.
bool IsMenuComing()
{
    return ui::SceneHelper::Current().CurrentScene() != ui::ProjectScenes::Game;
}

/// Takes the tap that ends a turn by habit: where the tick was, the result has its buttons.
void CoverNewResult(engine::Object& scene)
{
    constexpr int OverWindows = 31;
    engine::Object& cover = scene.AddChild("Cover");
    cover.Add<engine::Canvas>().SetOrder(OverWindows);
    cover.Place().SetSize(scene.GetHost().State<engine::Screen>().WorldSize());
    cover.Add<engine::TouchArea>();
    engine::Tween::Delay(ResultIsNewFor, [&cover] { cover.Destroy(); }).RealTime().TiedTo(cover);
}

/// If it is time.
RateUsController* AskToRate()
{
    auto* rateUs = core::ProjectContext::GetInstance<RateUsController>();
    const int placement = core::Need<game::GameModeController>().RateUsPlacement();
    if (rateUs) rateUs->ShowRateDialog(modules::rateus::RatePlacement(placement));
    return rateUs;
}

} // namespace

ui::WindowsManager::Settings GameSceneContext::WindowSettings() const
{
    return bindings::WithSharedSettings({table::TableSceneSettings(), MenuSceneSettings(),
        EmotionsSceneSettings(), ActionSheetSceneSettings()});
}

void GameSceneContext::OnLaunched()
{
    auto& profile = core::Need<UserProfileManager>();
    m_isGameContinued = !core::Need<game::GameModeController>().IsNewGame();
    if (!m_isGameContinued) profile.AnalyticsSettings.LevelNum += 1;
    table::AvatarsContainer::Load(profile);
    if (auto* rewarded = core::ProjectContext::GetInstance<bindings::RewardedWrapper>())
        rewarded->GiveStartUses();
    OpenGameWindow();
    core::Need<game::GameModeController>().StartLevel();
    StartRoutine(StartGame());
}

void GameSceneContext::OpenGameWindow()
{
    const auto& tutorial = core::Need<UserProfileManager>().TutorialSettings;
    m_window = Windows().OpenWith<table::GameWindowController>(table::GameWindowSettings{
        .IsNewOnboardingEnabled = core::Need<profile::ExtendedParams>().IsNewOnboardingEnabled(),
        .HideMoveLeftPanel = tutorial.IsFirstOnboardingRound && tutorial.IsInexperiencedPlayer(),
        .OnBack =
            []
        {
            core::Need<analytics::AnalyticsController>().SendGGameQuit();
            core::Need<game::GameModeController>().OpenMainWindow();
        },
        .OnSettings =
            [this]
        {
            core::Need<native_bridge::IVellAppController>().AppSettingsPressed();
            SettingsWindowController::OpenIn(Windows());
        }});
}

/// When the window has its places.
engine::Routine GameSceneContext::StartGame()
{
    co_await engine::EndOfFrame();
    if (!m_window) co_return; // the player has left already

    auto& gameMode = core::Need<game::GameModeController>();
    auto* config = core::ProjectContext::GetInstance<game::GameConfigManager>();
    m_installer = Owner().Add<table::GameInstaller>();
    auto& profile = core::Need<UserProfileManager>();
    const auto& params = core::Need<profile::ExtendedParams>();
    auto& analytics = core::Need<analytics::AnalyticsController>();
    auto& vibration = core::Need<ads::ProjectVibrationController>();
    m_installer->Run({profile, params, m_installer->NewOnboarding().ExplainingGameSituationsController,
                         m_loadedDices.emplace(profile, params), vibration, analytics,
                         m_tableWindows.emplace(Windows()), *this},
        gameMode.GameData().Mode(), gameMode.GameData(), *m_window,
        config ? config->Cube() : game::CubeConfig());
    Owner().Add<GameProgressInterController>().Run(
        {params, profile, core::Need<ads::GameAdsManager>(), core::Need<ads::InterstitialOverlay>(),
            analytics, Windows()},
        m_installer->Game(), m_installer->Board());

    vibration.SetIsAutocomplete(false); // the last game may have been left in it
    game::GameEvents& events = m_installer->Game().Events();
    m_subscriptions.Listen(
        events.PipsLeftChanged, [&gameMode](const auto&) { gameMode.UpdateLevelProgress(); });
    gameMode.UpdateLevelProgress(); // a level counts as begun before its first move
    m_subscriptions.Listen(events.Autocomplete.OnAutocompleteChanged,
        [&vibration](bool isActive) { vibration.SetIsAutocomplete(isActive); });
    m_subscriptions.Listen(events.Finish.GameFinished,
        [this](const game::GameFinishedEventData& data) { OnGameFinished(data); });
    SendStartOrContinueEvents();
}

void GameSceneContext::SendStartOrContinueEvents()
{
    auto& analytics = core::Need<analytics::AnalyticsController>();
    if (m_isGameContinued)
        analytics.SendGGameContinue();
    else
        analytics.SendGGameStart();
    if (core::Need<UserProfileManager>().LevelSettings.HasProgress()) return;

    core::Need<analytics::MetricController>().LevelStart(1);
    analytics.SendGStartLevel();
}

void GameSceneContext::OnGameFinished(const game::GameFinishedEventData& data)
{
    const bool isOnTop = dynamic_cast<table::GameWindowController*>(Windows().GetTop());
    if (!isOnTop) Windows().BackToSelectWindow<table::GameWindowController>();

    auto& profile = core::Need<UserProfileManager>();
    SendFinishEvents(data);
    CountForRating(data.PlayerWon);
    table::DoubleDiceStatistics::Take(profile);
    profile.ResetLevelProgress();
    auto& gameMode = core::Need<game::GameModeController>();
    if (data.PlayerWon)
        gameMode.WinLevel();
    else
        gameMode.LoseLevel();
    if (data.IsMatchFinished) FinishMatch(data.PlayerWon);
    profile.TutorialSettings.IsFirstOnboardingRound = false;
    StartRoutine(ShowResult(data));
}

void GameSceneContext::SendFinishEvents(const game::GameFinishedEventData& data)
{
    auto& counts = core::Need<UserProfileManager>().AnalyticsSettings;
    auto& analytics = core::Need<analytics::AnalyticsController>();
    counts.GameNumberComplete += 1;
    analytics.SendSolvedGameNumber();
    if (data.IsMatchFinished)
    {
        counts.MatchNumberComplete += 1;
        analytics.SendGGameFinish(m_isGameContinued, data.PlayerWon);
        analytics.SendEveryNGame();
    }
    core::Need<analytics::MetricController>().LevelFinish(1);
    analytics.SendGFinishLevel(data.PlayerWon);
}

/// The window that shows the result needs what the match leaves behind.
void GameSceneContext::FinishMatch(bool isWon)
{
    auto& profile = core::Need<UserProfileManager>();
    auto& gameMode = core::Need<game::GameModeController>();
    const game::GameModeType mode = gameMode.GameData().Mode();
    const table::WinScreenWidgetsProvider widgets(core::Need<profile::ExtendedParams>(), mode,
        core::ProjectContext::GetInstance<table::ITournamentsWrapper>());
    m_winSettings = {mode == game::GameModeType::Default, isWon, profile.RoundSettings.UserPoints,
        profile.RoundSettings.OpponentPoints, widgets.GetWidgets(isWon)};
    gameMode.FinishMatch();
    profile.ResetRoundProgress();
}

engine::Routine GameSceneContext::ShowResult(game::GameFinishedEventData data)
{
    co_await engine::NextFrame();
    co_await engine::Until([this] { return !m_installer->Board().IsAnyCheckerMoving(); });
    co_await engine::Seconds(DelayBeforeOpenWinWindow);
    if (IsMenuComing()) co_return;

    auto* rateUs = core::ProjectContext::GetInstance<RateUsController>();
    if (rateUs && rateUs->Logic.NeedShowRateUs().Result) co_return OpenResult(data); // one thing at a time

    const char* placement =
        data.IsMatchFinished ? ads::AdsPlacements::GameFinishInter : ads::AdsPlacements::RoundFinishInter;
    core::Need<ads::GameAdsManager>().ShowInterstitialBefore(placement,
        [self = engine::ObjectRef<GameSceneContext>(*this), data]
        {
            if (self) self->OpenResult(data);
        });
}

void GameSceneContext::OpenResult(const game::GameFinishedEventData& data)
{
    if (IsMenuComing()) return;
    CoverNewResult(Owner());
    if (data.IsMatchFinished)
    {
        core::Need<game::GameModeController>().OpenWinWindow(m_winSettings);
        ui::TimeHelper::ResetTimeScale();
        StartRoutine(AskToRateOverResult());
        return;
    }
    Windows().OpenWith<table::FinishRoundWindowController>(
        table::FinishRoundWindowSettings{data, [this] { StartRoutine(GoOnWithMatch()); }}, true);
}

/// Whoever has left meanwhile is asked another time.
engine::Routine GameSceneContext::AskToRateOverResult()
{
    const auto* result = Windows().GetTop();
    co_await engine::Seconds(WinIsSeenFor);
    if (Windows().GetTop() == result) AskToRate();
}

/// The next game waits for an answer to a window, not for the phone's own dialog.
engine::Routine GameSceneContext::GoOnWithMatch()
{
    const RateUsController* rateUs = AskToRate();
    co_await engine::Until([rateUs] { return !rateUs || !rateUs->IsAsking(); });
    StartNextGame();
}

void GameSceneContext::StartNextGame()
{
    analytics::AnalyticsController::SendGScreenAction("start_screen", "new_game");
    core::Need<game::GameModeController>().StartGame(std::make_shared<game::DefaultGameData>());
}

void GameSceneContext::Offer(std::string_view reward, std::function<void()> onDone)
{
    constexpr double DelayBeforeOffer = 0.1; // seconds: the button is seen to go down

    auto* rewarded = core::ProjectContext::GetInstance<bindings::RewardedWrapper>();
    if (!rewarded || std::exchange(m_isOffering, true)) return onDone();

    m_window->SetIsOffering(true);
    const auto goOn = [self = engine::ObjectRef(*this), onDone = std::move(onDone)]
    {
        if (!self || !self->m_window) return; // the player has left
        self->m_isOffering = false;
        self->m_window->SetIsOffering(false);
        onDone();
    };
    engine::Tween::Delay(DelayBeforeOffer,
        [this, rewarded, reward = std::string(reward), goOn]
        {
            if (IsMenuComing()) return;

            // Nothing to offer to who has let the computer take over meanwhile: it would play on under a
            // video.
            if (m_installer->Game().AutocompleteController.IsActivated()) return goOn();
            rewarded->Offer(reward, goOn);
        })
        .RealTime()
        .TiedTo(*this);
}

void GameSceneContext::OnDestroyed()
{
    m_subscriptions.clear();
    SceneContextBase::OnDestroyed();
}

} // namespace shell

template struct engine::Registered<shell::GameSceneContext>;
