#include "modules/daily_challenge/DailyChallengeController.h"

#include "core/RoutineRunner.h"
#include "localization/LanguageDetector.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/FirstDayOfWeek.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"
#include "modules/daily_challenge/calendar/DailyChallengeTutorialWindow.h"
#include "sound/PlaybackController.h"

namespace modules::daily_challenge
{

namespace
{

localization::LocalizationLanguage LanguageOf(const native_bridge::IVellUtils& utils)
{
    const auto languages = localization::LanguageDetector(utils).GetLanguages();
    return languages.empty() ? localization::LocalizationLanguage() : languages.front();
}

} // namespace

DailyChallengeController::DailyChallengeController(const DailyChallengeInitializationData& data)
    : AppStateSender(data.AppStateSender), Windows(data.Windows), App(data.App),
      Data(m_settings, m_dataProvider), Calendar(Data, OnDateChanged, FirstDayOfWeek(LanguageOf(data.Utils))),
      Packages(OpenDailyPackages(m_dataProvider)), Api(m_settings, data.App, data.Groups),
      Resources(m_settings, Data, Packages, m_dataProvider, Api, data.App, OnDateChanged),
      Cups(Resources, data.Awards), PlayButtonContent(data.PlayButtonContent),
      LevelPreviews(data.LevelPreviews), Orientation(data.Orientation),
      m_awards(data.Awards, Data, Resources), m_sounds(sound::LoadGameSounds("settings/daily_sounds.json")),
      m_dateCheck(core::RoutineRunner::StartCor(CheckDate()))
{
    const auto update = [this](engine::DateTime day, float progress)
    { Data.UpdateProgressForDay(day, progress); };
    m_subscriptions.Listen(AppStateSender.LevelStarted(),
        [this](engine::DateTime day, float progress, PlayClickSource source)
        { OnLevelStarted(day, progress, source); });
    m_subscriptions.Listen(AppStateSender.LevelProgressChanged(), update);
    m_subscriptions.Listen(AppStateSender.LevelComplete(), update);
    m_subscriptions.Listen(AppStateSender.CloseDailyUI(), [this] { CloseDailyUI(); });
    if (Data.TakeFileMigrationFor270()) MoveDailyPackages();
    sound::PlaybackController::AddSettings(m_sounds);
    DailyChallengeContext::Bind(*this);
}

DailyChallengeController::~DailyChallengeController()
{
    m_dateCheck.Stop();
    sound::PlaybackController::RemoveSettings(m_sounds);
    DailyChallengeContext::Unbind<DailyChallengeController>();
}

engine::Routine DailyChallengeController::CheckDate()
{
    for (engine::DateTime today = Today();;)
    {
        co_await engine::Wait{.What = engine::Wait::Kind::Condition,
            .Seconds = 1, // on a still screen
            .IsOver = [today] { return today != Today(); }};
        today = Today();
        OnDateChanged.Raise();
    }
}

void DailyChallengeController::OpenCalendar(const engine::Rect& star, ShowCalendarPlacement placement)
{
    ShowCalendar(placement, star);
}

void DailyChallengeController::OpenCalendar(ShowCalendarPlacement placement, bool resetsSelectedMonth)
{
    if (resetsSelectedMonth) Calendar.ResetCalendarSelectedMonth();
    ShowCalendar(placement);
}

void DailyChallengeController::OpenCalendar(ShowCalendarPlacement placement, engine::DateTime month)
{
    Calendar.SetCalendarSelectedMonth(month);
    ShowCalendar(placement);
}

void DailyChallengeController::ShowCalendar(ShowCalendarPlacement placement, std::optional<engine::Rect> star)
{
    m_actualPlacement = placement;
    Windows.OpenWith<DailyChallengeCalendarWindow>(DailyChallengeCalendarWindowSettings{
        .OnSubscribe = [this, hasStar = star.has_value()] { OnCalendarSubscribe(hasStar); },
        .OnTabBarClick = [this](ui::TabBarButtonType tab) { AppStateSender.OnTabBarClick(tab); },
        .OnBackEscape = [this] { AppStateSender.OnBackEscape(); },
        .Star = star});
    AppStateSender.CloseProjectUI();

    const auto& month = Calendar.GetMonthsData()[std::size_t(std::max(Calendar.OpeningMonthIndex(), 0))];
    DailyChallengeAnalytics::DailyChallengeCalendarShow(placement, LoadingStateOf(month.DateKey));
}

DailyChallengeController::LoadingState DailyChallengeController::LoadingStateOf(
    const std::string& month) const
{
    if (m_settings.UseLocalQpx) return LoadingState::local;
    return Packages.IsThere(month) ? LoadingState::ready : LoadingState::loading;
}

void DailyChallengeController::OnCalendarSubscribe(bool hasStar)
{
    constexpr double TimeToSeeStar = 1;
    if (!Data.IsTutorialShown()) core::RoutineRunner::StartCor(OpenTutorial(hasStar ? TimeToSeeStar : 0));
}

/// Unless something else lies above the calendar by then, such as a cup.
engine::Routine DailyChallengeController::OpenTutorial(double delay)
{
    if (delay > 0) co_await engine::Seconds(delay);
    co_await engine::EndOfFrame();
    const auto* calendar = dynamic_cast<DailyChallengeCalendarWindow*>(Windows.GetTop());
    if (!calendar || !calendar->IsSubscribed() || Data.IsTutorialShown()) co_return;

    static const auto pages = std::make_shared<const ui::SlidedPages>(ui::SlidedPages{
        {{1, "daily/tutorial_page_1"}, {2, "daily/tutorial_page_2"}, {3, "daily/tutorial_page_3"}}});
    Windows.OpenWith<DailyChallengeTutorialWindow>(DailyChallengeTutorialSettings{{pages}}, true);
    Data.SetTutorialShown(true);
    DailyChallengeAnalytics::DailyChallengeCalendarInfoShow();
}

void DailyChallengeController::RequestLevelStart(engine::DateTime day, PlayClickSource source)
{
    m_lastRequestedLevelDate = day;
    AppStateSender.RequestLevelStart(day, Data.GetProgressForDay(day), source);
}

bool DailyChallengeController::IsAvailableDaysInCurrentMonth()
{
    const int passedDays = Today().Calendar().Day;
    return Data.GetProgressForMonth(Today()).CompletedDays(passedDays) < passedDays;
}

void DailyChallengeController::DisableAutorotation()
{
    if (Orientation) Orientation->LockOrientation(this);
}

void DailyChallengeController::EnableAutorotation()
{
    if (Orientation) Orientation->UnlockOrientation(this);
}

void DailyChallengeController::OnLevelStarted(engine::DateTime day, float progress, PlayClickSource source)
{
    const engine::DateTime today = Today();
    const auto days = float(DaysInMonth(day));
    const float available = MonthDifference(day, today) == 0 ? float(today.Calendar().Day) / days : 1;
    DailyChallengeAnalytics::DailyChallengeCalendarPlay(
        {day, progress, float(Data.GetCompletedDaysForMonth(day)) / days, available, source,
            AppStateSender.UserLevel(), AppStateSender.LevelId()});
}

} // namespace modules::daily_challenge
