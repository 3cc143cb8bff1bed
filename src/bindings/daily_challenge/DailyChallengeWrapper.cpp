#include "bindings/daily_challenge/DailyChallengeWrapper.h"

#include "bindings/ModuleWindows.h"
#include "bindings/daily_challenge/DailyChallengeLevelsManager.h"
#include "bindings/daily_challenge/DailyChallengeMenuBanner.h"
#include "modules/daily_challenge/DailyChallengeNotifications.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"

namespace bindings
{

namespace
{

std::vector<ModuleNotifications::Entry> DailyReminders()
{
    std::vector<ModuleNotifications::Entry> entries;
    for (auto& reminder : modules::daily_challenge::GetNotifications())
        entries.push_back(
            {reminder.Id, std::move(reminder.Title), std::move(reminder.Body), reminder.TimeToShow});
    return entries;
}

} // namespace

DailyChallengeWrapper::DailyChallengeWrapper(native_bridge::IVellAppController& app,
    native_bridge::IVellAbController& groups, native_bridge::IVellUtils& utils,
    game::GameModeController& games, profile::UserProfileManager& profile,
    core::ILocalizationListener& localization, native_bridge::VellZendesk& zendesk,
    modules::awards::AwardsManager& awards, AwardsAdapterChallenges& awardsScreen,
    shell::INotificationsController& notifications)
    : m_windows(MakeModuleWindows(
          "DailyChallenge", {modules::daily_challenge::DailyChallengeCalendarSceneSettings()}, localization)),
      m_appStateSender(m_windows, app, games, profile, zendesk),
      m_controller({m_appStateSender, m_windows, app, groups, utils, awards}),
      m_notifications(notifications,
          {"dc_notifications", "Daily Challenge notifications",
              shell::LocalNotificationsPriorities::DailyChallenge},
          DailyReminders),
      m_calendarShowRequest(awardsScreen.CalendarShowRequest.Subscribe(
          [this](ShowCalendarPlacement placement, int year, int month)
          {
              if (const auto date = engine::DateTime::From({year, month, 1}))
                  m_controller.OpenCalendar(placement, *date);
          }))
{
    DailyChallengeLevelsManager::DownloadAllLevels();
}

bool DailyChallengeWrapper::OpenCalendar(ShowCalendarPlacement placement, bool resetsSelectedMonth)
{
    m_controller.OpenCalendar(placement, resetsSelectedMonth);
    return true;
}

void BindDailyChallenge(core::ContextBase& project)
{
    using namespace native_bridge;
    project
        .Bind<DailyChallengeWrapper(IVellAppController&, IVellAbController&, IVellUtils&,
            game::GameModeController&, profile::UserProfileManager&, core::ILocalizationListener&,
            VellZendesk&, modules::awards::AwardsManager&, AwardsAdapterChallenges&,
            shell::INotificationsController&)>()
        .As<shell::IMenuDailyChallenge>();
    project.Bind<DailyChallengeMenuBanner(DailyChallengeWrapper&)>().AsOneOf<shell::IMenuBanners>();
}

} // namespace bindings
