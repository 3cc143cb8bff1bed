#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"

#include "engine/canvas/FadingPainter.h"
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
    m_toast.emplace(*m_toastView, DailyChallengeToast::ToastScreen::calendar);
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
    m_shownSubscriptions.Listen(m_months->JumpCompleted,
        [this] { m_controller->Cups.CacheHResCupForMonth(m_months->Month()->DateKey); });
    m_shownSubscriptions.Listen(
        m_months->ToastRequest, [this](auto reason) { m_toast->OnToastRequest(reason); });
    m_shownSubscriptions.Listen(Celebration().CupAnimationBegan, [this] { m_toast->Forgo(); });
    m_toast->OnShowScreen();
    AbstractWindowViewController::ShowLogic(onComplete);
    ShowMonths();
    TellMonth(Analytics::CalendarMoving::show_calendar);
}

void DailyChallengeCalendarWindow::ShowMonths()
{
    DailyChallengeCalendarDataController& calendar = m_controller->Calendar;
    m_months->SetData(
        calendar.GetMonthsData(), calendar.GetFirstDayOfWeek(), calendar.OpeningMonthIndex(), m_wonDay);
}

void DailyChallengeCalendarWindow::TellMonth(Analytics::CalendarMoving by) const
{
    Analytics::DailyChallengeMonthShow(m_months->Month()->Month, by);
}

void DailyChallengeCalendarWindow::HideLogic(const ui::Action& onComplete)
{
    m_shownSubscriptions.clear();
    Celebration().Stop();
    m_toast->OnHideScreen();
    m_playButton->HideLoadingAnimation(false);
    m_months->Release();
    AbstractWindowViewController::HideLogic(onComplete);
}

void DailyChallengeCalendarWindow::PlayShow(ui::Action showLogic, ui::Action onComplete)
{
    m_wonDay = m_controller->Calendar.TakeWonDay();
    const bool comesWithStar = m_wonDay && m_settings.Star;
    if (comesWithStar)
        engine::Host::Current().State<engine::PictureFade>().IsWanted = false; // the star leads over
    else
        m_controller->Calendar.ShowWonDay();
    m_fade->SetColour(m_fade->GetColour().WithAlpha(comesWithStar ? 0 : 1));
    showLogic();
    HoldBackKey();
    FadeTo(0, nullptr);
    Celebration().Start(*m_controller, *this, std::exchange(m_wonDay, {}), std::exchange(m_settings.Star, {}),
        std::move(onComplete));
}

void DailyChallengeCalendarWindow::StopShow()
{
    m_fading.Complete();
    Celebration().Stop();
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
    m_toast->Subscribe();
    m_playButton->Subscribe(*m_controller, Manager());
    m_tabBar->Subscribe([this](ui::TabBarButtonType tab) { OnTabBarClick(tab); }, PlayCalendarClick);
    Manager().SetOnEscape(m_settings.OnBackEscape);
    if (m_settings.OnSubscribe) m_settings.OnSubscribe();
}

void DailyChallengeCalendarWindow::OnUnsubscribe()
{
    m_months->Unsubscribe();
    m_toast->Unsubscribe();
    m_playButton->Unsubscribe();
    m_tabBar->Unsubscribe();
    HoldBackKey();
}

/// While the calendar can't be used, nothing shall close it and leave an empty screen. What lies above it has
/// the key for itself.
void DailyChallengeCalendarWindow::HoldBackKey()
{
    Manager().SetOnEscape(Manager().GetTop() == this ? ui::Action([] {}) : nullptr);
}

void DailyChallengeCalendarWindow::OnTabBarClick(ui::TabBarButtonType tab)
{
    if (tab == ui::TabBarButtonType::DailyChallenge) return;

    Unsubscribe();
    m_settings.OnTabBarClick(tab); // what comes fades over from the calendar by itself
}

void DailyChallengeCalendarWindow::OnMonthTurned(Analytics::CalendarMoving by)
{
    DailyChallengeCalendarDataController& calendar = m_controller->Calendar;
    if (m_months->Index() == calendar.OpeningMonthIndex()) return;

    calendar.SetOpeningMonthIndex(m_months->Index());
    if (by == Analytics::CalendarMoving::swipe) PlayCalendarClick(); // an arrow is heard by itself
    TellMonth(by);
}

void DailyChallengeCalendarWindow::OnCalendarDataChanged()
{
    m_controller->Calendar.ShowWonDay(); // no star flies there
    ShowMonths();
    TellMonth(Analytics::CalendarMoving::show_calendar);
    if (!IsSubscribed()) return;

    Unsubscribe();
    Celebration().Start(*m_controller, *this, {}, {}, [] {});
}

void DailyChallengeCalendarWindow::OnOrientationChanged(ui::VellScreenOrientation orientation)
{
    AbstractWindowViewController::OnOrientationChanged(orientation);
    Celebration().CompletedStarFlyAnimation();
    m_toastView->OnOrientationChanged();
}

void DailyChallengeCalendarWindow::ApplyLocalization(const std::string& languageCode)
{
    AbstractWindowViewController::ApplyLocalization(languageCode);
    if (!IsShown()) return;

    ShowMonths();
    m_toast->ApplyLocalization();
}

std::shared_ptr<ui::UiSceneSettingsBase> DailyChallengeCalendarSceneSettings()
{
    const auto forDevice = [](const std::string& ending)
    {
        return ui::UiSceneSettingsLazy::DevicePrefabsLazy{
            .ViewControllers = {{"daily/calendar" + ending, "DailyChallengeCalendarWindow"},
                {"daily/cup_window" + ending, "DailyChallengeCupWindow"},
                {"daily/tutorial", "DailyChallengeTutorialWindow"}}};
    };
    return std::make_shared<ui::UiSceneSettingsLazy>(forDevice(""), forDevice("_tablet"));
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeCalendarWindow>;
