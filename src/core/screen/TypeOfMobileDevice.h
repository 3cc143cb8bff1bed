#pragma once

namespace core
{

/// Each kind is one bit.
enum class TypeOfMobileDevice
{
    None = 0,
    Phone = 1,
    Phone5 = 2,
    PhoneX = 4,
    Tablet = 8,
    All = 15,
};

class IDeviceTypeDetector
{
public:
    virtual ~IDeviceTypeDetector() = default;
    /// From the long side of the screen divided by the short one.
    virtual TypeOfMobileDevice GetDeviceType(float aspect) const = 0;
};

/// By the shape of the screen and its size in inches.
class DeviceTypeDetectorCommon final : public IDeviceTypeDetector
{
public:
    TypeOfMobileDevice GetDeviceType(float aspect) const override;
};

/// By the name of the device's model.
class DeviceTypeDetectorIos final : public IDeviceTypeDetector
{
public:
    TypeOfMobileDevice GetDeviceType(float aspect) const override;
};

} // namespace core
