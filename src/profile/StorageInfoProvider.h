#pragma once

#include "native_bridge/IFreeSpace.h"

#include <cstdint>

namespace profile
{

class IStorageInfoProvider
{
public:
    virtual ~IStorageInfoProvider() = default;
    /// Bytes.
    virtual std::uint64_t GetAvailableSpace() = 0;
};

class StorageInfoProvider final : public IStorageInfoProvider
{
public:
    explicit StorageInfoProvider(native_bridge::IFreeSpace& utils) : m_utils(utils) {}
    std::uint64_t GetAvailableSpace() override
    {
        return std::uint64_t(m_utils.GetAvailableDiskMemoryBytes());
    }

private:
    native_bridge::IFreeSpace& m_utils;
};

} // namespace profile
