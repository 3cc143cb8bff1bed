#include "core/screen/TypeOfMobileDevice.h"

#include "engine/Host.h"
#include "engine/Screen.h"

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
    if (aspect <= 1.5f) return TypeOfMobileDevice::Tablet;

    const auto& screen = engine::Host::Current().State<engine::Screen>();
    const float diagonal = std::sqrt(screen.Width() * screen.Width() + screen.Height() * screen.Height());
    return diagonal / screen.Dpi() >= 7.8f ? TypeOfMobileDevice::Tablet : PhoneOfAspect(aspect);
}

TypeOfMobileDevice DeviceTypeDetectorIos::GetDeviceType(float aspect) const
{
    const std::string& model = engine::Host::Current().State<engine::Screen>().Model().Name;
    return model.find("iPad") != model.npos ? TypeOfMobileDevice::Tablet : PhoneOfAspect(aspect);
}

} // namespace core
