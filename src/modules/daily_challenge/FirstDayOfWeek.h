#pragma once

#include "localization/LocalizationLanguage.h"

namespace modules::daily_challenge
{

/// As calendars begin in the language's country, 0 for Sunday. Without a country, as where the language is
/// spoken most.
int FirstDayOfWeek(const localization::LocalizationLanguage& language);

} // namespace modules::daily_challenge
