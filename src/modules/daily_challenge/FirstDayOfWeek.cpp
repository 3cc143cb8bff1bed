#include "modules/daily_challenge/FirstDayOfWeek.h"

#include <unicode/ucal.h>

namespace modules::daily_challenge
{

int FirstDayOfWeek(const localization::LocalizationLanguage& language)
{
    const std::string place = language.Country.empty() ? language.Code : "und_" + language.Country;
    if (place.empty()) return 0;

    UErrorCode status = U_ZERO_ERROR;
    UCalendar* calendar = ucal_open(nullptr, 0, place.c_str(), UCAL_GREGORIAN, &status);
    if (U_FAILURE(status)) return 0;

    const int day = ucal_getAttribute(calendar, UCAL_FIRST_DAY_OF_WEEK) - UCAL_SUNDAY;
    ucal_close(calendar);
    return day;
}

} // namespace modules::daily_challenge
