#include "bindings/awards/AwardsModule.h"

#include "bindings/awards/AwardsAdapters.h"
#include "bindings/awards/AwardsMenu.h"
#include "bindings/events_core/EventsAdapterAwards.h"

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
    project.Bind<EventsAdapterAwards(AwardsManager&)>().As<modules::events_core::IEventsAdapterAwards>();
    project.Bind<AwardsMenu(AwardsManager&)>().As<shell::IMenuAwards>();
}

} // namespace bindings
