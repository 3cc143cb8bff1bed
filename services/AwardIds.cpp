#include "services/AwardIds.h"

#include <stdexcept>

namespace services
{

namespace
{

constexpr int PlaceBits = std::countr_zero(AwardPlaces), OccasionBits = 24;
constexpr std::int64_t TicksPerWeek = 7 * engine::DateTime::TicksPerDay;
constexpr std::int64_t FirstMonday = engine::DateTime::UnixEpochTicks + 4 * engine::DateTime::TicksPerDay;

} // namespace

std::uint32_t AwardId(AwardGiver giver, std::uint32_t occasion, std::uint32_t place)
{
    if (occasion >> OccasionBits || place >> PlaceBits)
        throw std::out_of_range("There is no id for such an award");
    return std::uint32_t(giver) << (OccasionBits + PlaceBits) | occasion << PlaceBits | place;
}

AwardGiver GiverOf(std::uint32_t id)
{
    return AwardGiver(id >> (OccasionBits + PlaceBits));
}

std::uint32_t OccasionOf(std::uint32_t id)
{
    return (id >> PlaceBits) % (1 << OccasionBits);
}

std::uint32_t PlaceOf(std::uint32_t id)
{
    return id % (1 << PlaceBits);
}

std::uint32_t WeekOf(engine::DateTime time)
{
    return std::uint32_t((time.Ticks() - FirstMonday) / TicksPerWeek);
}

engine::DateTime StartOfWeek(std::uint32_t week)
{
    return engine::DateTime(FirstMonday + week * TicksPerWeek, engine::DateTimeKind::Utc);
}

std::uint32_t MonthOf(engine::DateTime time)
{
    const auto date = time.Calendar();
    return std::uint32_t(date.Year * 12 + date.Month - 1);
}

} // namespace services
