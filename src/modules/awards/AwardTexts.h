#pragma once

#include "modules/awards/AwardsMetaManager.h"

namespace modules::awards
{

// What is said of awards, in the game's language.

std::string GetLocalizedTab(AwardsTabType tab);
/// Empty when the catalogue doesn't know it.
std::string GetAwardLocalized(const AwardsMetaManager& catalog, std::uint32_t award);
enum class MonthName
{
    Full,
    Short,
};
std::string GetMonthLocalized(int month, MonthName form = MonthName::Full);
/// In the calendar that the language's readers use.
std::string GetCollectedDateTextLocalized(const AwardModel& award);

} // namespace modules::awards
