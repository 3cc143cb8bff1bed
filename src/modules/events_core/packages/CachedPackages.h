#pragma once

#include "modules/common/PackageStore.h"
#include "modules/events_core/MasterConfig.h"

namespace modules::events_core
{

/// A version of a package that is on the disk.
struct CachedPackageMeta
{
    EventPackageType PackageType = {};
    std::uint32_t PackageId = 0;
    std::uint32_t PackageVersion = 0;

    std::string Version() const { return std::to_string(PackageVersion); }

    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<Field<1, &CachedPackageMeta::PackageType>,
        Field<2, &CachedPackageMeta::PackageId>, Field<3, &CachedPackageMeta::PackageVersion>>;
};

using CachedPackages = common::PackageStore<CachedPackageMeta>;

CachedPackages OpenCachedPackages();
std::string NameOfPackage(EventPackageType type, std::uint32_t id);

} // namespace modules::events_core
