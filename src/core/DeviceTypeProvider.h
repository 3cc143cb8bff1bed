#pragma once

#include "core/IDeviceTypeProvider.h"
#include "core/ScreenUtils.h"

namespace core
{

class DeviceTypeProvider final : public IDeviceTypeProvider
{
public:
    bool IsTablet() const override { return ScreenUtils::IsTablet(); }
};

} // namespace core
