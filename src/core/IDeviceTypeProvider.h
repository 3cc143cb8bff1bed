#pragma once

namespace core
{

class IDeviceTypeProvider
{
public:
    virtual ~IDeviceTypeProvider() = default;
    virtual bool IsTablet() const = 0;
};

} // namespace core
