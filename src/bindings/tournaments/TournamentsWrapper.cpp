#include "bindings/tournaments/TournamentsWrapper.h"

#include "core/RoutineRunner.h"
#include "core/di/ProjectContext.h"
#include "net/ServiceLinks.h"

namespace bindings
{

TournamentsWrapper::TournamentsWrapper(native_bridge::IVellAppController& app,
    native_bridge::IVellAbController& groups, native_bridge::IConfigController& config,
    persistence::IDataProvider& values, net::ResourcesProvider& resources,
    modules::common::IPlayerAwards& awards, game::GameModeController& games,
    profile::UserProfileManager& profile, profile::ExtendedParams& params,
    native_bridge::VellZendesk& zendesk)
    : m_appStateSender(app, games, profile, params), m_uiAdapter(zendesk),
      m_requests(core::RoutineRunner::Instance()),
      m_tournaments({m_appStateSender, awards, values, m_requests, resources, app, groups, config,
          net::ServiceLinks::Find("tournaments")}),
      m_ui(m_tournaments, m_uiAdapter), m_banner(m_ui)
{
    m_tournaments.Initialize();
}

bool TournamentsWrapper::TryShowPopUp()
{
    ui::IWindowsManager* windows = m_uiAdapter.GetWindowsManager();
    if (!windows || !windows->GetTop()) return false;

    const std::string before = windows->GetTop()->ScreenId();
    m_uiAdapter.ShowPendingPopUp();
    return windows->GetTop() && windows->GetTop()->ScreenId() != before;
}

void BindTournaments(core::ContextBase& project)
{
    using namespace native_bridge;
    if (!core::Need<profile::ExtendedParams>().IsTournamentsEnabled()) return;

    project
        .Bind<TournamentsWrapper(IVellAppController&, IVellAbController&, IConfigController&,
            persistence::IDataProvider&, net::ResourcesProvider&, modules::common::IPlayerAwards&,
            game::GameModeController&, profile::UserProfileManager&, profile::ExtendedParams&,
            VellZendesk&)>()
        .AsOneOf<shell::IMenuBanners>()
        .AsOneOf<shell::IPopupProvider>()
        .As<shell::IMenuTournaments>()
        .As<table::ITournamentsWrapper>();
}

} // namespace bindings
