#include "modules/daily_challenge/DailyChallengeUtils.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "persistence/ParseValue.h"

#include <fmt/format.h>

namespace modules::daily_challenge
{

std::string ToDateStringBackend(engine::DateTime date)
{
    const auto fields = date.Calendar();
    return fmt::format("{}_{}", fields.Month, fields.Year);
}

std::optional<engine::DateTime> FromDateStringBackend(std::string_view key)
{
    const std::size_t split = key.find('_');
    if (split == key.npos) return {};

    const auto month = persistence::ParseValue<int>(std::string(key.substr(0, split)));
    const auto year = persistence::ParseValue<int>(std::string(key.substr(split + 1)));
    if (!month || !year) return {};
    return engine::DateTime::From({*year, *month, 1});
}

engine::DateTime FirstDayOfMonth(engine::DateTime date)
{
    return date.Date().AddDays(1 - date.Calendar().Day);
}

int DaysInMonth(engine::DateTime date)
{
    // The 31st becomes the last day of a shorter month.
    const auto fields = date.Calendar();
    const engine::DateTime january31 = *engine::DateTime::From({fields.Year, 1, 31});
    return core::AddMonths(january31, fields.Month - 1).Calendar().Day;
}

int MonthDifference(engine::DateTime a, engine::DateTime b)
{
    const auto first = a.Calendar(), second = b.Calendar();
    return (first.Year - second.Year) * 12 + first.Month - second.Month;
}

engine::DateTime Today()
{
    return core::VTime::Now().Date();
}

bool IsComplete(float progress)
{
    constexpr float Epsilon = 1e-6f;
    return std::abs(progress - 1) < Epsilon;
}

engine::Rect WorldRectOf(const engine::Placement& place)
{
    const auto corners = place.WorldCorners();
    const auto [left, right] = std::minmax(corners[0].X, corners[2].X);
    return engine::Rect::Between({left, corners[0].Y}, {right, corners[2].Y});
}

} // namespace modules::daily_challenge
