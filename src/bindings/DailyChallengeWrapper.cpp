#include "bindings/DailyChallengeWrapper.h"

#include "bindings/DailyChallengeLevelsManager.h"
#include "bindings/DailyChallengeMenuBanner.h"
#include "bindings/ModuleWindows.h"

namespace bindings
{

DailyChallengeWrapper::DailyChallengeWrapper(native_bridge::IVellAppController& app,
    native_bridge::IVellAbController& groups, native_bridge::IVellUtils& utils,
    game::GameModeController& games, profile::UserProfileManager& profile,
    core::ILocalizationListener& localization, native_bridge::VellZendesk& zendesk)
    : m_windows(MakeModuleWindows("DailyChallenge", {}, localization)),
      m_appStateSender(m_windows, app, games, profile, zendesk),
      m_controller({m_appStateSender, m_windows, app, groups, utils})
{
    DailyChallengeLevelsManager::DownloadAllLevels();
}

void BindDailyChallenge(core::ContextBase& project)
{
    using namespace native_bridge;
    project.Bind<DailyChallengeWrapper(IVellAppController&, IVellAbController&, IVellUtils&,
        game::GameModeController&, profile::UserProfileManager&, core::ILocalizationListener&,
        VellZendesk&)>();
    project.Bind<DailyChallengeMenuBanner()>().As<shell::IMenuDailyBanner>();
}

} // namespace bindings
