#pragma once

#include "persistence/records/Fields.h"

namespace profile
{

using persistence::Field;

struct NotificationData
{
    static constexpr std::int32_t DefaultEncodedIndices = -1;

    std::int32_t EncodedIndices = DefaultEncodedIndices;

    static constexpr std::string_view FileName = "NotificationData";
    static constexpr std::uint16_t ContainerId = 7;
    static constexpr std::uint8_t ClassId = 13;
    // These numbers are stored: never reuse one.
    using Fields = std::tuple<Field<0, &NotificationData::EncodedIndices>>;
};

} // namespace profile
