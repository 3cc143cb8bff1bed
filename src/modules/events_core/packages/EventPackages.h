#pragma once

#include "modules/events_core/packages/SubControllerPackages.h"

namespace modules::events_core
{

/// The packages that an event uses, and the newer versions that it waits for.
struct EventPackages
{
    std::vector<MasterConfigEventPackage> Current;
    std::vector<MasterConfigEventPackage> Updates;
};

/// What an event is to use now that its configuration names these packages: a version that is here goes on
/// until the new one has come. What the event has no use for any more is removed.
EventPackages SelectPackages(const EventPackages& stored,
    const std::vector<MasterConfigEventPackage>& configured, SubControllerPackages& packages);

} // namespace modules::events_core
