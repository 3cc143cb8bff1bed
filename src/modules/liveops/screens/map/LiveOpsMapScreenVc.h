#pragma once

#include "modules/liveops/screens/LiveOpsEventScreenBase.h"

namespace modules::liveops
{

/// An event on a map: a way of levels from stage to stage, up to the top.
class LiveOpsMapScreenVc final : public LiveOpsEventScreenBase
{
};

} // namespace modules::liveops
