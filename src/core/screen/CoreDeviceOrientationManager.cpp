/*
 * Tells the screen which ways it may turn, depending on the kind of device and on a set of
 * lockers. Startup, a changed device type, new settings, the first lock and the last unlock all
 * lead to ApplySettings, which works out the list afresh.
 */
#include "core/screen/CoreDeviceOrientationManager.h"

#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Type.h"

namespace core
{

void CoreDeviceOrientationManager::OnStarted()
{
    // The callback captures this, so the subscription is kept in a member.
    m_deviceTypeChanged =
        ScreenUtils::DeviceTypeChanged().Subscribe([this](TypeOfMobileDevice) { ApplySettings(); });
    ApplySettings();
}

const CoreDeviceOrientationManager::DeviceSettings& CoreDeviceOrientationManager::CurrentSettings() const
{
    return ScreenUtils::IsTablet() ? m_tabletSettings : m_phoneSettings;
}

void CoreDeviceOrientationManager::SetCurrentSettings(DeviceSettings settings)
{
    (ScreenUtils::IsTablet() ? m_tabletSettings : m_phoneSettings) = std::move(settings);
    ApplySettings();
}

void CoreDeviceOrientationManager::ApplySettings()
{
    // A locked screen gets an empty list.
    GetHost().State<engine::Screen>().AllowTurnsTo(
        IsOrientationLocked() ? DeviceSettings() : CurrentSettings());
}

void CoreDeviceOrientationManager::LockOrientation(const void* locker)
{
    // Has to be read before the insert, after which it would be true for the first locker too.
    const bool wasLocked = IsOrientationLocked();
    // A locker that locks twice counts once, so one unlock frees it.
    m_orientationLockers.insert(locker);
    if (wasLocked) return;

    ApplySettings();
    OrientationLocked.Raise(true);
}

void CoreDeviceOrientationManager::UnlockOrientation(const void* locker)
{
    m_orientationLockers.erase(locker);
    if (IsOrientationLocked()) return;

    ApplySettings();
    OrientationLocked.Raise(false);
}

} // namespace core

template struct engine::Registered<core::CoreDeviceOrientationManager>;
