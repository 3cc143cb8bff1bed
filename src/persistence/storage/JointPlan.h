#pragma once

#include "persistence/records/Container.h"

namespace persistence
{

// What lies beside files that are written as one, until each of them is in its place.

struct PlannedFile
{
    std::string FileName;
    std::int64_t Ticks = 0; ///< of its newest copy until then; a newer one holds this data or later data
    platform::Bytes Data;

    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<Field<0, &PlannedFile::FileName>, Field<1, &PlannedFile::Ticks>,
        Field<2, &PlannedFile::Data>>;
};

struct JointPlan
{
    std::vector<PlannedFile> Files;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<0, &JointPlan::Files>>;
};

} // namespace persistence
