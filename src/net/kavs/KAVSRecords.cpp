#include "net/kavs/KAVSRecords.h"

#include <fmt/format.h>

#include <cstdio>

namespace net
{

void CachedResourceMetaV2::SetLastAccess(engine::DateTime utc)
{
    const auto fields = utc.Calendar();
    LastAccessTimeUtc = fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", fields.Month, fields.Day,
        fields.Year, fields.Hour, fields.Minute, fields.Second);
}

std::optional<engine::DateTime> CachedResourceMetaV2::LastAccess() const
{
    engine::DateTime::Fields fields;
    const int count = std::sscanf(LastAccessTimeUtc.c_str(), "%2d/%2d/%4d %2d:%2d:%2d", &fields.Month,
        &fields.Day, &fields.Year, &fields.Hour, &fields.Minute, &fields.Second);
    return count == 6 ? engine::DateTime::From(fields, engine::DateTimeKind::Utc) : std::nullopt;
}

} // namespace net
