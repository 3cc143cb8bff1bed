#pragma once

#include "modules/common/PackageStore.h"
#include "modules/liveops/LiveOpsConfig.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::liveops
{

/// The packages of events, by their files' names. Of what the server says of a version, they know the version
/// alone.
using LiveOpsPackages = common::PackageStore<LiveOpsConfigResource>;

LiveOpsPackages OpenLiveOpsPackages(persistence::IDataProvider& dataProvider);
/// Where versions of the module before 3.0.0 had their packages: brings them here. Before anybody looks.
void MoveLiveOpsPackages();

} // namespace modules::liveops
