#pragma once

#include "persistence/records/Fields.h"

namespace profile
{

using persistence::Field;

struct MigrationData
{
    std::int32_t UserProfileBeforeInitMigrationVersion = 0;
    std::int32_t UserProfileAfterInitMigrationVersion = 0;
    /// Kept as it was read.
    bool Reserved = false;

    static constexpr std::string_view FileName = "MigrationData";
    static constexpr std::uint16_t ContainerId = 17;
    static constexpr std::uint8_t ClassId = 23;
    // These numbers are stored: never reuse one.
    using Fields = std::tuple<Field<0, &MigrationData::UserProfileBeforeInitMigrationVersion>,
        Field<1, &MigrationData::UserProfileAfterInitMigrationVersion>, Field<2, &MigrationData::Reserved>>;
};

} // namespace profile
