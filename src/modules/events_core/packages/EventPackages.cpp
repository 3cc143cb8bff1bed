#include "modules/events_core/packages/EventPackages.h"

namespace modules::events_core
{

EventPackages SelectPackages(const EventPackages& stored,
    const std::vector<MasterConfigEventPackage>& configured, SubControllerPackages& packages)
{
    EventPackages selected;
    for (const MasterConfigEventPackage& wanted : configured)
    {
        selected.Current.push_back(wanted);
        const auto* current = FindPackage(stored.Current, wanted.PackageType);
        const auto* update = FindPackage(stored.Updates, wanted.PackageType);
        for (const auto* older : {update, current})
        {
            const bool isUsable = older && older->PackageId == wanted.PackageId &&
                                  packages.IsPackageDownloaded(*older, true) &&
                                  !packages.IsPackageDownloaded(wanted, true);
            if (!isUsable) continue;
            selected.Current.back() = *older;
            selected.Updates.push_back(wanted);
            break;
        }
        for (const auto* older : {update, current})
            if (older && !older->IsSameVersion(selected.Current.back()) && !older->IsSameVersion(wanted))
                packages.RemovePackageUpdate(*older);
    }
    return selected;
}

} // namespace modules::events_core
