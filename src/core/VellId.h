#pragma once

#include <cstdint>

namespace core
{

struct VellId
{
    std::uint32_t SystemId = 0;
    std::uint32_t SubsystemId = 0;
    std::uint32_t ItemId = 0;
    std::uint32_t PartId = 0;

    bool operator==(const VellId&) const = default;
};

} // namespace core
