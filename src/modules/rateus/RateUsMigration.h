#pragma once

#include "modules/rateus/RateUsData.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::rateus
{

/// What a game has counted by itself; the fields are those of the record.
struct RateUsMigrationData
{
    std::int32_t SuccessCounter = 0;
    std::int32_t ActualImpressionIndex = 0;
    std::int32_t LastShowSuccess = 0;
    persistence::Array<std::int32_t> FailedCounter;
    std::int64_t TimeAfterShowingRate = 0;
    bool AlreadyRated = false;
};

/// Older versions kept single values. Does nothing once there is a record.
void TakeOverOldValues(persistence::IDataProvider& values, RateUsDataWrapper& record);

} // namespace modules::rateus
