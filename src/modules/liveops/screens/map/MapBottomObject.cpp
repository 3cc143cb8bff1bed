#include "modules/liveops/screens/map/MapBottomObject.h"

#include "engine/Type.h"

template struct engine::Registered<modules::liveops::MapBottomObject>;
