#include "core/screen/TypeOfMobileDevice.h"

#include "engine/DeviceKind.h"
#include "engine/Host.h"

namespace core
{

namespace
{

TypeOfMobileDevice PhoneOfAspect(float aspect)
{
    if (aspect > 1.9f) return TypeOfMobileDevice::PhoneX;
    return aspect > 1.778f ? TypeOfMobileDevice::Phone : TypeOfMobileDevice::Phone5;
}

} // namespace

TypeOfMobileDevice DeviceTypeDetectorCommon::GetDeviceType(float aspect) const
{
    const engine::Device& device = engine::Host::Current().State<engine::Screen>().Model();
    return engine::IsTablet(device) ? TypeOfMobileDevice::Tablet : PhoneOfAspect(aspect);
}

TypeOfMobileDevice DeviceTypeDetectorIos::GetDeviceType(float aspect) const
{
    const std::string& model = engine::Host::Current().State<engine::Screen>().Model().Name;
    return model.find("iPad") != model.npos ? TypeOfMobileDevice::Tablet : PhoneOfAspect(aspect);
}

} // namespace core
