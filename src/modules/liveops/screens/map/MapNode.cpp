#include "modules/liveops/screens/map/MapNode.h"

#include "engine/Type.h"

namespace modules::liveops
{

void MapNode::DecreaseCapacity(int capacity)
{
    for (const auto& unused : m_removeHoldersOrder)
    {
        if (LevelsCapacity() <= capacity) return;
        std::erase(m_levelHolders, unused);
    }
}

std::vector<MapNodeBackgroundObject*> MapNode::BackgroundObjects() const
{
    return Behind() ? Behind()->FindAllBelow<MapNodeBackgroundObject>()
                    : std::vector<MapNodeBackgroundObject*>();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::MapElementWithBackground>;
template struct engine::Registered<modules::liveops::MapNode>;
