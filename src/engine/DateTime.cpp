#include "engine/DateTime.h"

#include <algorithm>
#include <chrono>

namespace engine
{

namespace
{

constexpr std::chrono::sys_days DateTimeFirstDay = std::chrono::year(1) / 1 / 1;

} // namespace

std::optional<DateTime> DateTime::From(const Fields& fields, DateTimeKind kind)
{
    const auto isWithin = [](int value, int from, int to) { return value >= from && value <= to; };
    if (!isWithin(fields.Year, 1, 9999) || !isWithin(fields.Month, 1, 12) || !isWithin(fields.Day, 1, 31) ||
        !isWithin(fields.Hour, 0, 23) || !isWithin(fields.Minute, 0, 59) || !isWithin(fields.Second, 0, 59))
        return {};

    const std::chrono::year_month_day date{std::chrono::year(fields.Year),
        std::chrono::month(unsigned(fields.Month)), std::chrono::day(unsigned(fields.Day))};
    if (!date.ok()) return {};

    const std::int64_t days = (std::chrono::sys_days(date) - DateTimeFirstDay).count();
    const std::int64_t seconds = ((days * 24 + fields.Hour) * 60 + fields.Minute) * 60 + fields.Second;
    return DateTime(seconds * TicksPerSecond, kind);
}

DateTime::Fields DateTime::Calendar() const
{
    const std::chrono::year_month_day date(DateTimeFirstDay + std::chrono::days(m_ticks / TicksPerDay));
    const int seconds = int(m_ticks % TicksPerDay / TicksPerSecond);
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())), seconds / 3600,
        seconds / 60 % 60, seconds % 60};
}

DateTime DateTime::AddSeconds(double seconds) const
{
    const double ticks = double(m_ticks) + seconds * double(TicksPerSecond);
    if (ticks <= 0) return DateTime(0, m_kind);
    if (ticks >= double(MaxTicks)) return DateTime(MaxTicks, m_kind);
    return DateTime(m_ticks + std::int64_t(std::llround(seconds * double(TicksPerSecond))), m_kind);
}

} // namespace engine
