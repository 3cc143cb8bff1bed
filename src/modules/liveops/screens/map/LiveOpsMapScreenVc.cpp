#include "modules/liveops/screens/map/LiveOpsMapScreenVc.h"

#include "engine/Type.h"

template struct engine::Registered<modules::liveops::LiveOpsMapScreenVc>;
