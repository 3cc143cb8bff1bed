#pragma once

#include "modules/common/PackageStore.h"
#include "modules/daily_challenge/packages/DailyChallengeContent.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::daily_challenge
{

/// The months' packages, by the months' keys.
using DailyPackages = common::PackageStore<DailyChallengeContent>;

DailyPackages OpenDailyPackages(persistence::IDataProvider& dataProvider);
/// Takes over those of versions before 2.7.0, which kept them elsewhere.
void MoveDailyPackages();

} // namespace modules::daily_challenge
