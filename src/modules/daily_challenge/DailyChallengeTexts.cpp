#include "modules/daily_challenge/DailyChallengeTexts.h"

#include "localization/TextOf.h"

namespace modules::daily_challenge
{

std::string DayText(engine::DateTime day)
{
    const auto date = day.Calendar();
    const std::string key = fmt::format("month_{:02}_day", date.Month);
    return localization::TextOf(key, date.Day);
}

std::string MonthText(engine::DateTime month)
{
    const auto date = month.Calendar();
    const std::string key = fmt::format("month_{:02}_year", date.Month);
    return localization::TextOf(key, date.Year);
}

} // namespace modules::daily_challenge
