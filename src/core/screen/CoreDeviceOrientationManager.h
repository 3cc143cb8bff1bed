#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Screen.h"

#include <set>

namespace core
{

/// Lets the picture turn with the device as its kind allows, and not at all while anybody locks it.
class CoreDeviceOrientationManager final : public engine::Component
{
public:
    /// Where the picture may turn to.
    using DeviceSettings = std::vector<engine::Orientation>;

    static void Describe(auto& type)
    {
        type("PhoneSettings", &CoreDeviceOrientationManager::m_phoneSettings);
        type("TabletSettings", &CoreDeviceOrientationManager::m_tabletSettings);
    }

    /// With true when the first locker comes, with false when the last one has gone.
    engine::Event<CoreDeviceOrientationManager, bool> OrientationLocked;

    /// Those for this kind of device.
    const DeviceSettings& CurrentSettings() const;
    void SetCurrentSettings(DeviceSettings settings);

    bool IsOrientationLocked() const { return !m_orientationLockers.empty(); }
    void LockOrientation(const void* locker);
    void UnlockOrientation(const void* locker);

protected:
    void OnStarted() override;

private:
    void ApplySettings();

    DeviceSettings m_phoneSettings;
    DeviceSettings m_tabletSettings;
    std::set<const void*> m_orientationLockers;
    engine::Subscription m_deviceTypeChanged;
};

} // namespace core
