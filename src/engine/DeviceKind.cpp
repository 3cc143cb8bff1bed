#include "engine/DeviceKind.h"

#include "engine/Host.h"

namespace engine
{

bool IsTablet(const Device& device)
{
    constexpr float SlimmestTablet = 1.5f; // long side by short side
    constexpr float SmallestTablet = 7.8f; // inches from corner to corner
    const auto [shorter, longer] = std::minmax({device.Size.X, device.Size.Y});
    return longer / shorter <= SlimmestTablet || device.Size.Length() / device.Dpi >= SmallestTablet;
}

std::string_view KindOf(const Device& device)
{
    return IsTablet(device) ? "tablet" : "phone";
}

std::string_view KindOfDevice()
{
    return KindOf(Host::Current().State<Screen>().Model());
}

} // namespace engine
