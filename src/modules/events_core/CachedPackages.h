#pragma once

#include "modules/events_core/MasterConfig.h"

namespace modules::events_core
{

/// A version of a package that is on the disk.
struct CachedPackageMeta
{
    EventPackageType PackageType = {};
    std::uint32_t PackageId = 0;
    std::uint32_t PackageVersion = 0;

    bool operator==(const CachedPackageMeta&) const = default;
    bool IsSamePackage(const CachedPackageMeta& other) const
    {
        return PackageType == other.PackageType && PackageId == other.PackageId;
    }

    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<Field<1, &CachedPackageMeta::PackageType>,
        Field<2, &CachedPackageMeta::PackageId>, Field<3, &CachedPackageMeta::PackageVersion>>;
};

/// One that is in both lists was on its way into use when the program ended.
struct PackagesCachingControllerData
{
    std::vector<CachedPackageMeta> Registry; ///< in use; one for each type and id
    std::vector<CachedPackageMeta> ToUpdate; ///< wait for the next start

    static constexpr std::uint16_t ContainerId = 10;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<1, &PackagesCachingControllerData::Registry>,
        Field<2, &PackagesCachingControllerData::ToUpdate>>;
};

} // namespace modules::events_core
