#include "modules/events_core/packages/EventPackages.h"

namespace modules::events_core
{

EventPackages SelectPackages(const EventPackages& stored,
    const std::vector<MasterConfigEventPackage>& configured, const SubControllerPackages& packages,
    const std::set<EventPackageType>& left)
{
    EventPackages selected;
    for (const MasterConfigEventPackage& wanted : configured)
    {
        const auto* current = FindPackage(stored.Current, wanted.PackageType);
        const auto* update = FindPackage(stored.Updates, wanted.PackageType);
        const bool isLeft = left.contains(wanted.PackageType);
        const MasterConfigEventPackage* chosen = isLeft ? current : &wanted;
        if (!isLeft && !packages.IsPackageDownloaded(wanted, true))
            for (const auto* older : {current, update})
                if (older && packages.IsPackageDownloaded(*older, true)) chosen = older;

        if (chosen) selected.Current.push_back(*chosen);
        if (!isLeft && chosen != &wanted) selected.Updates.push_back(wanted);
        const auto isUsed = [&](const MasterConfigEventPackage& older)
        { return (chosen && older.IsSameVersion(*chosen)) || (!isLeft && older.IsSameVersion(wanted)); };
        for (const auto* older : {update, current})
            if (older && !isUsed(*older)) selected.Superseded.push_back(*older);
    }
    return selected;
}

} // namespace modules::events_core
