#pragma once

#include <cstdint>

namespace native_bridge
{

class IFreeSpace
{
public:
    virtual ~IFreeSpace() = default;

    /// From any thread.
    virtual std::int64_t GetAvailableDiskMemoryBytes() = 0;
};

} // namespace native_bridge
