#pragma once

#include "modules/liveops/screens/map/CloudsController.h"
#include "modules/liveops/screens/map/LockerController.h"
#include "modules/liveops/screens/map/MapElementWithBackground.h"

namespace modules::liveops
{

/// The gate between two stages.
class MapStageBridge final : public MapElementWithBackground
{
public:
    static void Describe(auto& type)
    {
        MapElementWithBackground::Describe(type);
        type("Path", &MapStageBridge::m_path);
        type("Locker", &MapStageBridge::m_lockerController);
        type("Clouds", &MapStageBridge::m_cloudsController);
    }

    void SetPathColor(engine::Colour colour) { m_path->SetColour(colour); }
    LockerController& Locker() const { return *m_lockerController; }
    CloudsController& Clouds() const { return *m_cloudsController; }

    bool IsUnlocked() const { return m_isUnlocked; }
    void Unlock();
    /// Until the shackle has swung aside. An open gate is open at once.
    engine::Routine PlayUnlock();

private:
    engine::ObjectRef<engine::Image> m_path;
    engine::ObjectRef<LockerController> m_lockerController;
    engine::ObjectRef<CloudsController> m_cloudsController;
    bool m_isUnlocked = false;
};

} // namespace modules::liveops
