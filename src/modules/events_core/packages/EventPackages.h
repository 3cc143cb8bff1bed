#pragma once

#include "modules/events_core/packages/SubControllerPackages.h"

namespace modules::events_core
{

/// The packages that an event uses, and the newer versions that it waits for.
struct EventPackages
{
    std::vector<MasterConfigEventPackage> Current;
    std::vector<MasterConfigEventPackage> Updates;
    /// Of no use any more: whoever has asked removes them.
    std::vector<MasterConfigEventPackage> Superseded;
};

/// What an event is to use now that its configuration names these packages: what is here goes on until the
/// new one has come, also when that has another number. Of a type in `left` the event keeps what it has.
EventPackages SelectPackages(const EventPackages& stored,
    const std::vector<MasterConfigEventPackage>& configured, const SubControllerPackages& packages,
    const std::set<EventPackageType>& left = {});

} // namespace modules::events_core
