#include "bindings/liveops/LiveOpsWrapper.h"

#include "bindings/ModuleWindows.h"
#include "modules/common/PagesPopup.h"
#include "modules/liveops/LiveOpsSubControllerNotifier.h"

namespace bindings
{

LiveOpsWrapper::LiveOpsWrapper(core::ILocalizationListener& localization, native_bridge::VellZendesk& zendesk,
    profile::UserProfileManager& profile, native_bridge::IVellAppController& app,
    game::GameModeController& games, native_bridge::IVellAbController& groups,
    shell::INotificationsController& notifications, persistence::IDataProvider& dataProvider,
    shell::DeeplinkManager& links, native_bridge::IVellUtils& utils, modules::common::IPlayerAwards& awards)
    : m_windows(MakeModuleWindows("LiveOps", {modules::common::PopupsSceneSettings()}, localization)),
      m_app(m_windows, app, games, profile), m_ui(zendesk),
      m_controller({groups, m_app, m_ui, awards, dataProvider, utils, m_windows}),
      m_banner(m_controller, app),
      m_notifications(notifications,
          {"liveops_notifications", "LiveOps notifications", shell::LocalNotificationsPriorities::Liveops},
          [this]
          {
              std::vector<ModuleNotifications::Entry> entries;
              for (auto& reminder : modules::liveops::GetNotifications(m_controller.CurrentEvent()))
                  entries.push_back({reminder.Id, std::move(reminder.Title), std::move(reminder.Text),
                      reminder.TimeToShow});
              return entries;
          })
{
    m_controller.Initialize(links.DeepLink());
}

bool LiveOpsWrapper::TryOpenByDeeplink(const std::string& link)
{
    const bool isOpen = m_controller.Screens.OpenLiveOpsScreenFromDeeplink(link);
    if (isOpen) m_ui.CloseStartScreen();
    return isOpen;
}

void BindLiveOps(core::ContextBase& project)
{
    using namespace native_bridge;
    project
        .Bind<LiveOpsWrapper(core::ILocalizationListener&, VellZendesk&, profile::UserProfileManager&,
            IVellAppController&, game::GameModeController&, IVellAbController&,
            shell::INotificationsController&, persistence::IDataProvider&, shell::DeeplinkManager&,
            IVellUtils&, modules::common::IPlayerAwards&)>()
        .AsOneOf<shell::IMenuBanners>()
        .AsOneOf<shell::IPopupProvider>()
        .As<shell::IMenuLiveOps>();
}

} // namespace bindings
