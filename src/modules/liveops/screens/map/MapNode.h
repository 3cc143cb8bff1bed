#pragma once

#include "modules/liveops/screens/map/MapElementWithBackground.h"
#include "modules/liveops/screens/map/MapNodeBackgroundObject.h"

namespace modules::liveops
{

/// A piece of the way, with places for levels.
class MapNode final : public MapElementWithBackground
{
public:
    static void Describe(auto& type)
    {
        MapElementWithBackground::Describe(type);
        type("Path", &MapNode::m_path);
        type("LevelHolders", &MapNode::m_levelHolders);
        type("RemoveHoldersOrder", &MapNode::m_removeHoldersOrder);
    }

    int LevelsCapacity() const { return int(m_levelHolders.size()); }
    /// Some places stay empty.
    void DecreaseCapacity(int capacity);
    /// From below.
    engine::Object& LevelHolder(int index) const { return *m_levelHolders.at(std::size_t(index)); }

    void SetPathColor(engine::Colour colour) { m_path->SetColour(colour); }
    std::vector<MapNodeBackgroundObject*> BackgroundObjects() const;

private:
    engine::ObjectRef<engine::Image> m_path;
    std::vector<engine::ObjectRef<engine::Object>> m_levelHolders;
    std::vector<engine::ObjectRef<engine::Object>> m_removeHoldersOrder;
};

} // namespace modules::liveops
