#include "modules/liveops/screens/map/MapStageBridge.h"

#include "engine/Type.h"

namespace modules::liveops
{

void MapStageBridge::Unlock()
{
    m_isUnlocked = true;
    m_cloudsController->SetUnlocked();
    m_lockerController->SetUnlocked();
}

engine::Routine MapStageBridge::PlayUnlock()
{
    if (std::exchange(m_isUnlocked, true)) co_return;

    m_cloudsController->SetUnlocked();
    co_await m_lockerController->PlayUnlock();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::MapStageBridge>;
