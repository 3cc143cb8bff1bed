#include "modules/daily_challenge/packages/DailyChallengeContent.h"

#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "persistence/ParseValue.h"

#include <fmt/format.h>

namespace modules::daily_challenge
{

namespace
{

/// What is wrong with a month's key; empty when nothing is.
std::string FaultOf(const std::string& date)
{
    const std::size_t split = date.find('_');
    if (split == date.npos || date.find('_', split + 1) != date.npos) return "date=" + date;

    const std::string monthText = date.substr(0, split), yearText = date.substr(split + 1);
    const auto month = persistence::ParseValue<std::uint8_t>(monthText);
    if (!month) return "dateParts[0]=" + monthText;
    if (*month < 1 || *month > 12) return fmt::format("month={}", int(*month));

    const auto year = persistence::ParseValue<std::uint16_t>(yearText);
    if (!year) return "dateParts[1]=" + yearText;
    return *year < 1 || *year > 9999 ? fmt::format("year={}", *year) : "";
}

void Report(const std::string& fault)
{
    using Analytics = DailyChallengeAnalytics;
    Analytics::DailyChallengeError(
        Analytics::ErrorCode::ContentIsNotValid, fault, Analytics::ErrorType::dc_content);
}

} // namespace

bool ValidateContent(const DailyChallengeContent& content, bool needsPath)
{
    std::string fault = FaultOf(content.date);
    if (fault.empty() && content.award_id == 0) Report("award_id=0");
    if (fault.empty() && content.updated_at.empty()) fault = "updated_at=";
    if (fault.empty() && content.dc_path.empty() && needsPath) fault = "dc_path=";
    if (!fault.empty()) Report(fault);
    return fault.empty();
}

} // namespace modules::daily_challenge
