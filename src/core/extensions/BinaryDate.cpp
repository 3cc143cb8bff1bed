/*
 * Packs a date and its kind into 64 bits: the lower 62 hold the ticks, the top two the kind. Local
 * dates pass through the host's clock in both directions, so they need a current host.
 */
#include "core/extensions/BinaryDate.h"

#include "engine/Host.h"

namespace core
{

namespace
{

using engine::DateTime, engine::DateTimeKind;

constexpr std::uint64_t BinaryDateUtc = std::uint64_t(1) << 62;
constexpr std::uint64_t BinaryDateLocal = std::uint64_t(1) << 63;

} // namespace

std::int64_t ToBinaryDate(DateTime date)
{
    if (date.Kind() == DateTimeKind::Local)
        return std::int64_t(
            BinaryDateLocal | std::uint64_t(engine::Host::Current().WorldClock().ToUtc(date).Ticks()));
    return std::int64_t((date.Kind() == DateTimeKind::Utc ? BinaryDateUtc : 0) | std::uint64_t(date.Ticks()));
}

std::optional<DateTime> FromBinaryDate(std::int64_t number)
{
    const auto bits = std::uint64_t(number);
    const auto ticks = std::int64_t(bits & (BinaryDateUtc - 1));
    // 62 bits can hold more than the last date, so larger counts are refused before a DateTime is
    // made.
    if (ticks > DateTime::MaxTicks) return {};
    // Tested first, so the local bit decides when both are set.
    if (bits & BinaryDateLocal)
        return engine::Host::Current().WorldClock().ToLocal(DateTime(ticks, DateTimeKind::Utc));
    return DateTime(ticks, bits & BinaryDateUtc ? DateTimeKind::Utc : DateTimeKind::Unspecified);
}

} // namespace core
