#pragma once

#include <compare>
#include <cstdint>
#include <optional>

namespace engine
{

enum class DateTimeKind : std::uint8_t
{
    Unspecified,
    Utc,
    Local,
};

/// A calendar date with time: 100-nanosecond ticks since the year 1, years 1 to 9999. Comparisons look at the
/// ticks alone.
class DateTime
{
public:
    struct Fields
    {
        int Year = 1, Month = 1, Day = 1, Hour = 0, Minute = 0, Second = 0;
    };

    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static constexpr std::int64_t TicksPerDay = 86'400 * TicksPerSecond;
    static constexpr std::int64_t UnixEpochTicks = 621'355'968'000'000'000;
    static constexpr std::int64_t MaxTicks = 3'155'378'975'999'999'999;

    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified)
        : m_ticks(ticks), m_kind(kind)
    {
    }

    /// None where the fields name no date or time.
    static std::optional<DateTime> From(const Fields& fields, DateTimeKind kind = DateTimeKind::Unspecified);

    constexpr std::int64_t Ticks() const { return m_ticks; }
    constexpr DateTimeKind Kind() const { return m_kind; }
    Fields Calendar() const;
    /// 0 is Sunday.
    int DayOfWeek() const { return int((m_ticks / TicksPerDay + 1) % 7); }
    DateTime Date() const { return DateTime(m_ticks - m_ticks % TicksPerDay, m_kind); }

    /// Ends at the first or last moment there is.
    DateTime AddSeconds(double seconds) const;
    DateTime AddDays(double days) const { return AddSeconds(days * 86'400); }
    double SecondsSince(DateTime earlier) const
    {
        return double(m_ticks - earlier.m_ticks) / double(TicksPerSecond);
    }

    constexpr bool operator==(const DateTime& other) const { return m_ticks == other.m_ticks; }
    constexpr auto operator<=>(const DateTime& other) const { return m_ticks <=> other.m_ticks; }

private:
    std::int64_t m_ticks = 0;
    DateTimeKind m_kind = DateTimeKind::Unspecified;
};

} // namespace engine
