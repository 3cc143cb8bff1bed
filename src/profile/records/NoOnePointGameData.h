#pragma once

#include "persistence/records/Fields.h"

namespace profile
{

using persistence::Field;

struct NoOnePointGameData
{
    bool WasFirstGameStarted = false;

    static constexpr std::string_view FileName = "NoOnePointGameData";
    static constexpr std::uint16_t ContainerId = 14;
    static constexpr std::uint8_t ClassId = 20;
    // These numbers are stored: never reuse one.
    using Fields = std::tuple<Field<0, &NoOnePointGameData::WasFirstGameStarted>>;
};

} // namespace profile
