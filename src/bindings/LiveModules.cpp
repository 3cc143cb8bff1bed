#include "bindings/LiveModules.h"

#include "bindings/awards/AwardsWrapper.h"
#include "bindings/daily_challenge/DailyChallengeWrapper.h"
#include "bindings/events_core/EventsCoreWrapper.h"
#include "bindings/liveops/LiveOpsWrapper.h"
#include "bindings/rateus/RateUsWrapper.h"
#include "bindings/rewarded/RewardedWrapper.h"
#include "bindings/tournaments/TournamentsWrapper.h"
#include "engine/Host.h"
#include "modules/awards/screen/AwardsScreen.h"
#include "modules/common/PagesPopup.h"
#include "modules/daily_challenge/result/DailyChallengeGameResultScreen.h"
#include "ui/kit/KitSceneSettings.h"

namespace bindings
{

namespace
{

struct ModuleList
{
    /// A row for each module, with a folder of its own beside this file. The first that has something to say
    /// greets the player in the menu.
    std::vector<LiveModule> Modules = {
        {.Bind = BindAwards, .SceneSettings = modules::awards::AwardsSceneSettings},
        {.Bind = BindDailyChallenge,
            .SceneSettings = modules::daily_challenge::DailyChallengeResultSceneSettings},
        {.Bind = BindLiveOps},
        {.Bind = BindRewarded},
        {.Bind = BindTournaments},
        {.Bind = BindEventsCore, .SceneSettings = EventsCoreSceneSettings},
        {.Bind = BindRateUs, .SceneSettings = modules::rateus::RateUsSceneSettings},
    };
};

} // namespace

std::vector<LiveModule>& LiveModules()
{
    return engine::Host::Current().State<ModuleList>().Modules;
}

void LeaveOut(void (*bind)(core::ContextBase& project))
{
    std::erase_if(LiveModules(), [&](const LiveModule& module) { return module.Bind == bind; });
}

ui::WindowsManager::Settings WithSharedSettings(ui::WindowsManager::Settings own)
{
    own.push_back(ui::KitSceneSettings());
    own.push_back(modules::common::PopupsSceneSettings());
    for (const LiveModule& module : LiveModules())
        if (module.SceneSettings) own.push_back(module.SceneSettings());
    return own;
}

} // namespace bindings
