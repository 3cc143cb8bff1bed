#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"

#include "modules/daily_challenge/DailyChallengeContext.h"
#include "sound/PlaybackController.h"

namespace modules::daily_challenge
{

using Analytics = DailyChallengeAnalytics;

namespace
{

void PlayCalendarClick()
{
    sound::PlaybackController::PlaySound(sound::SoundType::BtnTap);
}

} // namespace

void DailyChallengeCalendarWindow::OnInit()
{
    m_controller = DailyChallengeContext::GetInstance<DailyChallengeController>();
}

void DailyChallengeCalendarWindow::ShowLogic(const ui::Action& onComplete)
{
    m_tabBar->SetButtons(
        m_controller->AppStateSender.GetTabBarButtons(), ui::TabBarButtonType::DailyChallenge);
    m_tabBar->Show();
    m_shownSubscriptions.clear();
    m_shownSubscriptions.Listen(
        m_controller->Calendar.CalendarDataChanged, [this] { OnCalendarDataChanged(); });
    m_shownSubscriptions.Listen(
        m_months->JumpBegan, [this](Analytics::CalendarMoving by) { OnMonthTurned(by); });
    AbstractWindowViewController::ShowLogic(onComplete);
    ShowMonths();
}

void DailyChallengeCalendarWindow::ShowMonths()
{
    DailyChallengeCalendarDataController& calendar = m_controller->Calendar;
    m_months->SetData(
        calendar.GetMonthsData(), calendar.GetFirstDayOfWeek(), calendar.OpeningMonthIndex(), m_wonDay);
    Analytics::DailyChallengeMonthShow(m_months->Month()->Month, Analytics::CalendarMoving::show_calendar);
}

void DailyChallengeCalendarWindow::HideLogic(const ui::Action& onComplete)
{
    m_shownSubscriptions.clear();
    m_playButton->HideLoadingAnimation(false);
    m_months->Release();
    AbstractWindowViewController::HideLogic(onComplete);
}

void DailyChallengeCalendarWindow::PlayShow(ui::Action showLogic, ui::Action onComplete)
{
    m_wonDay = m_controller->Calendar.TakeWonDay();
    m_controller->Calendar.ShowWonDay();
    m_fade->SetColour(m_fade->GetColour().WithAlpha(1));
    if (showLogic) showLogic();
    FadeTo(0, std::move(onComplete));
}

void DailyChallengeCalendarWindow::StopShow()
{
    m_fading.Complete();
}

void DailyChallengeCalendarWindow::PlayHide(ui::Action hideLogic, ui::Action onComplete)
{
    FadeTo(1,
        [hideLogic = std::move(hideLogic), onComplete = std::move(onComplete)]
        {
            hideLogic();
            onComplete();
        });
}

void DailyChallengeCalendarWindow::StopHide()
{
    m_fading.Kill();
}

void DailyChallengeCalendarWindow::FadeTo(float alpha, ui::Action onComplete)
{
    constexpr double FadeDuration = 0.1;
    m_fading.Kill();
    m_fade->Owner().SetActive(true);
    m_fading = engine::Tween::Fade(m_fade, alpha, FadeDuration, engine::Ease::Linear)
                   .OnComplete(
                       [this, onComplete = std::move(onComplete)]
                       {
                           m_fade->Owner().SetActive(false);
                           if (onComplete) onComplete();
                       });
}

void DailyChallengeCalendarWindow::OnSubscribe()
{
    m_months->Subscribe();
    m_playButton->Subscribe(*m_controller, Manager());
    m_tabBar->Subscribe([this](ui::TabBarButtonType tab) { OnTabBarClick(tab); }, PlayCalendarClick);
    Manager().SetOnEscape(m_settings.OnBackEscape);
    if (m_settings.OnSubscribe) m_settings.OnSubscribe();
}

void DailyChallengeCalendarWindow::OnUnsubscribe()
{
    m_months->Unsubscribe();
    m_playButton->Unsubscribe();
    m_tabBar->Unsubscribe();
    Manager().SetOnEscape(nullptr);
}

void DailyChallengeCalendarWindow::OnTabBarClick(ui::TabBarButtonType tab)
{
    if (tab == ui::TabBarButtonType::DailyChallenge) return;

    Unsubscribe();
    Manager().SetOnEscape([] {}); // the game opens its own window when the calendar has faded
    FadeTo(1, [this, tab] { m_settings.OnTabBarClick(tab); });
}

void DailyChallengeCalendarWindow::OnMonthTurned(Analytics::CalendarMoving by)
{
    DailyChallengeCalendarDataController& calendar = m_controller->Calendar;
    if (m_months->Index() == calendar.OpeningMonthIndex()) return;

    calendar.SetOpeningMonthIndex(m_months->Index());
    if (by == Analytics::CalendarMoving::swipe) PlayCalendarClick(); // an arrow is heard by itself
    Analytics::DailyChallengeMonthShow(m_months->Month()->Month, by);
}

void DailyChallengeCalendarWindow::OnCalendarDataChanged()
{
    ShowMonths();
}

void DailyChallengeCalendarWindow::ApplyLocalization(const std::string& languageCode)
{
    AbstractWindowViewController::ApplyLocalization(languageCode);
    if (IsShown()) ShowMonths();
}

std::shared_ptr<ui::UiSceneSettingsBase> DailyChallengeCalendarSceneSettings()
{
    const ui::UiSceneSettingsLazy::DevicePrefabsLazy both{
        .ViewControllers = {{"daily/calendar", "DailyChallengeCalendarWindow"}}};
    return std::make_shared<ui::UiSceneSettingsLazy>(both, both);
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCalendarWindow>;
