#include "modules/events_core/MasterConfig.h"

#include <fmt/ranges.h>

namespace modules::events_core
{

const MasterConfigEventPackage* FindPackage(
    const std::vector<MasterConfigEventPackage>& packages, EventPackageType type)
{
    const auto found = std::ranges::find(packages, type, &MasterConfigEventPackage::PackageType);
    return found == packages.end() ? nullptr : &*found;
}

bool MasterConfigEvent::operator==(const MasterConfigEvent& other) const
{
    return Meta == other.Meta && SpecificConfigData == other.SpecificConfigData &&
           std::ranges::is_permutation(Packages, other.Packages) &&
           std::ranges::is_permutation(Awards, other.Awards) &&
           std::ranges::is_permutation(Avatars, other.Avatars);
}

std::string TextOfErrors(const std::vector<std::string>& errors)
{
    return errors.empty() ? "unknown server errors (empty)" : fmt::format("{}", fmt::join(errors, ", "));
}

} // namespace modules::events_core
