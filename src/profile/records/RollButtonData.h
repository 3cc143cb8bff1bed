#pragma once

#include "persistence/records/Fields.h"

namespace profile
{

using persistence::Field;

struct RollButtonData
{
    bool WasTutorialCompleted = false;

    static constexpr std::string_view FileName = "RollButtonData";
    static constexpr std::uint16_t ContainerId = 12;
    static constexpr std::uint8_t ClassId = 18;
    // These numbers are stored: never reuse one.
    using Fields = std::tuple<Field<0, &RollButtonData::WasTutorialCompleted>>;
};

/// With the ids that an older version gave it.
struct RollButtonDataForMigration : RollButtonData
{
    static constexpr std::uint16_t ContainerId = 11;
    static constexpr std::uint8_t ClassId = 17;
};
RollButtonDataForMigration OlderFormOf(const RollButtonData&);

} // namespace profile
