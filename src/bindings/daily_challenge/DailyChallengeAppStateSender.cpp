#include "bindings/daily_challenge/DailyChallengeAppStateSender.h"

#include "ads/AdsPlacements.h"
#include "bindings/ModuleWindows.h"
#include "core/di/ProjectContext.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"
#include "modules/daily_challenge/result/DailyChallengeGameResultScreen.h"
#include "ui/kit/VellPopup.h"
#include "ui/windows/LoadingScreen.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

using modules::daily_challenge::DailyChallengeCalendarWindow;
using ui::TabBarButtonType;

namespace
{

/// Null between two scenes.
ui::WindowsManager* GameWindows()
{
    return core::ProjectContext::GetInstance<ui::WindowsManager>();
}

} // namespace

DailyChallengeAppStateSender::DailyChallengeAppStateSender(ui::IWindowsManager& windows,
    const native_bridge::IVellAppController& app, game::GameModeController& games,
    profile::UserProfileManager& profile, native_bridge::VellZendesk& zendesk)
    : m_windows(windows), m_app(app), m_games(games), m_profile(profile), m_zendesk(zendesk),
      m_actionSheet(
          "dc_action_sheet", [this] { StartGame(true); }, [this] { StartGame(false); },
          [&windows] { windows.Back(); })
{
}

void DailyChallengeAppStateSender::OnLevelStarted(engine::DateTime day, float progress)
{
    m_levelStarted.Raise(day, progress, PlayClickSource::banner);
}

void DailyChallengeAppStateSender::OnLevelProgressChanged(engine::DateTime day, float progress)
{
    m_levelProgressChanged.Raise(day, progress);
}

void DailyChallengeAppStateSender::OnLevelCompleted(engine::DateTime day, float progress)
{
    m_levelComplete.Raise(day, progress);
}

void DailyChallengeAppStateSender::OnLevelFailed(engine::DateTime day, float progress)
{
    m_levelFailed.Raise(day, progress);
}

bool DailyChallengeAppStateSender::ReturnToCalendar()
{
    using namespace modules::daily_challenge;
    auto& controller = *DailyChallengeContext::GetInstance<DailyChallengeController>();
    // Once: from the calendar the player goes on to the menu.
    if (std::exchange(m_playClickSource, PlayClickSource::banner) == PlayClickSource::banner ||
        controller.ActualPlacement() == ShowCalendarPlacement::banner)
        return false;

    controller.OpenCalendar(ShowCalendarPlacement::game_screen, false);
    return true;
}

bool DailyChallengeAppStateSender::OpenResult(
    engine::DateTime day, float progress, const std::vector<std::string>& widgets)
{
    using namespace modules::daily_challenge;
    auto* windows = GameWindows();
    if (!windows) return false;

    const DailyChallengeGameResultScreenSettings settings{day, progress, widgets,
        [](const engine::Rect& star)
        {
            DailyChallengeContext::GetInstance<DailyChallengeController>()->OpenCalendar(
                star, ShowCalendarPlacement::win_screen);
        },
        [this] { m_games.RestartGame(ads::AdsPlacements::GameStartInter); }};
    windows->CloseAll();
    if (IsComplete(progress))
        windows->OpenWith<DailyChallengeWinScreen>(settings);
    else
        windows->OpenWith<DailyChallengeLoseScreen>(settings);
    return true;
}

std::string DailyChallengeAppStateSender::LevelId() const
{
    return m_gameData ? std::to_string(m_gameData->LevelId) : std::string();
}

void DailyChallengeAppStateSender::RequestLevelStart(
    engine::DateTime day, float /*progress*/, PlayClickSource source)
{
    m_playClickSource = source;
    m_gameData = std::make_shared<DailyChallengeGameData>(*this, day);
    m_gameData->SetSaveKey(m_profile);
    if (!m_profile.HasRoundOrLevelProgress())
        StartGame(false);
    else if (source == PlayClickSource::banner)
        StartGame(true);
    else
    {
        const auto* calendar = dynamic_cast<DailyChallengeCalendarWindow*>(m_windows.GetTop());
        m_actionSheet.OpenWindow(calendar ? &calendar->GetPlayButtonRect() : nullptr, m_windows);
    }
}

void DailyChallengeAppStateSender::StartGame(bool isContinued)
{
    // The game loads: no way back.
    m_windows.SetOnEscape([] {});
    if (auto* windows = GameWindows()) windows->SetOnEscape([] {});

    if (!isContinued) m_profile.ResetRoundProgress();
    m_games.StartGame(
        m_gameData, [this] { m_closeDailyUI.Raise(); },
        isContinued ? ads::AdsPlacements::GameContinueInter : ads::AdsPlacements::GameStartInter);
}

void DailyChallengeAppStateSender::RequestLevelStartError(PopupReason reason, ui::IWindowsManager& windows)
{
    ui::VellPopupData popup = modules::daily_challenge::PopupDataFor(reason);
    popup.Button1Data.ButtonClick = [&windows] { windows.Close<ui::VellPopupController>(); };
    if (popup.Button2Data) popup.Button2Data->ButtonClick = [this] { m_zendesk.ShowHelpCenter(); };

    m_appPopupStateChanged.Raise(true);
    const ui::IWindowController& opened = windows.OpenWith<ui::VellPopupController>(popup, true);
    m_popupClosed = windows.WindowClosed().Subscribe(
        [this, &opened](const ui::IWindowController& closed)
        {
            if (&closed != &opened) return;
            m_popupClosed.End();
            m_appPopupStateChanged.Raise(false);
        });
}

std::vector<TabBarButtonType> DailyChallengeAppStateSender::GetTabBarButtons() const
{
    return {TabBarButtonType::Main, TabBarButtonType::DailyChallenge};
}

void DailyChallengeAppStateSender::OnTabBarClick(TabBarButtonType tab)
{
    if (tab == TabBarButtonType::Main || tab == TabBarButtonType::Statistic) OnBackEscape();
}

void DailyChallengeAppStateSender::OnBackEscape()
{
    m_closeDailyUI.Raise();
    OpenMainMenu();
}

void DailyChallengeAppStateSender::CloseProjectUI()
{
    if (auto* windows = GameWindows()) windows->CloseAll();
    ui::TimeHelper::ResetTimeScale();
}

void DailyChallengeAppStateSender::ShowLoadingScreen(ui::Action onClosed)
{
    if (auto* windows = GameWindows()) windows->OpenWith<ui::LoadingScreen>(onClosed);
}

void DailyChallengeAppStateSender::CloseLoadingScreen()
{
    if (auto* windows = GameWindows()) windows->Close<ui::LoadingScreen>();
}

} // namespace bindings
