#include "bindings/awards/AwardsWrapper.h"

#include "bindings/awards/AwardsAdapters.h"
#include "bindings/awards/AwardsMenu.h"
#include "bindings/awards/PlayerAwards.h"

namespace bindings
{

using namespace modules::awards;

void BindAwards(core::ContextBase& project)
{
    project.Bind<AwardsAdapterChallenges()>().As<IAwardsAdapterChallenges>();
    project.Bind<AwardsAdapterSounds()>().As<IAwardsAdapterSounds>();
    project.Bind<AwardsManager(net::VNetwork&, native_bridge::IVellAppController&,
        native_bridge::IVellAbController&, localization::LocalizationControllerBase&,
        persistence::IDataProvider&, IAwardsAdapterSounds&, IAwardsAdapterChallenges&)>();
    project.Bind<PlayerAwards(AwardsManager&)>().As<modules::common::IPlayerAwards>();
    project.Bind<AwardsMenu(AwardsManager&)>().As<shell::IMenuAwards>();
}

} // namespace bindings
