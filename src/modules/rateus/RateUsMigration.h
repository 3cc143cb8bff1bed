#pragma once

#include "modules/rateus/RateUsData.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::rateus
{

/// Older versions kept single values. Does nothing once there is a record.
void TakeOverOldValues(persistence::IDataProvider& values, RateUsDataWrapper& record);

} // namespace modules::rateus
