#include "localization/TimeLeftText.h"

#include "localization/LocalizationController.h"

#include <fmt/format.h>

#include <cmath>

namespace localization
{

std::string TimeLeftText(double seconds, std::string_view keys, std::string_view provider)
{
    const auto* controller = LocalizationControllerBase::Instance();
    if (seconds < 0 || !controller) return {};

    const auto unit = [&](char letter)
    {
        const std::string key = fmt::format("{}_{}", keys, letter);
        return provider.empty() ? controller->GetValueByKey(key)
                                : controller->GetValueByKey(key, provider, Fallback::MainTexts);
    };
    const auto text = [&](std::int64_t large, char largeUnit, std::int64_t small, char smallUnit)
    { return fmt::format("{}{} {:02}{}", large, unit(largeUnit), small, unit(smallUnit)); };

    const auto whole = std::int64_t(seconds);
    const std::int64_t minutes = whole / 60, hours = minutes / 60;
    if (hours >= 24) return text(hours / 24, 'd', hours % 24, 'h');
    if (hours > 0) return text(hours, 'h', minutes % 60, 'm');
    return text(minutes, 'm', whole % 60, 's');
}

double SecondsToNextTimeLeftText(double seconds)
{
    constexpr double Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
    return std::fmod(seconds, seconds >= Day ? Hour : seconds >= Hour ? Minute : 1);
}

} // namespace localization
