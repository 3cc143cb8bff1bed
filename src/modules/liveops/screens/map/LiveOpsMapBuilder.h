#pragma once

#include "modules/liveops/event/LiveOpsEvent.h"
#include "modules/liveops/screens/map/MapLevel.h"
#include "modules/liveops/screens/map/MapNode.h"
#include "modules/liveops/screens/map/MapStageBridge.h"

namespace modules::liveops
{

struct MapBuildSettings
{
    std::vector<int> LevelsByStage;
    /// The numbers of levels that have a medal, from 1, as they are won.
    std::vector<int> MedalsByIncreasing;

    static MapBuildSettings Of(const LiveOpsStageBasedProgress& levels);
};

/// A map that was built, from below.
struct BuiltMap
{
    std::vector<engine::ObjectRef<MapLevel>> Levels;
    std::vector<engine::ObjectRef<MapNode>> Nodes;
    /// One above each stage but the last.
    std::vector<engine::ObjectRef<MapStageBridge>> StageBridges;
    std::vector<engine::ObjectRef<engine::Object>> Objects; ///< everything
    float Height = 0;
};

/// Stacks pieces to a map: the ground, then for each stage a way with room for its levels, and a gate to the
/// next stage or the top.
class LiveOpsMapBuilder
{
public:
    /// `holder` gets the pieces, `background` what stands behind all of them.
    LiveOpsMapBuilder(
        const LiveOpsEventResources& resources, engine::Object& holder, engine::Object& background)
        : m_visual(*resources.Map), m_resources(resources), m_holder(holder), m_background(background)
    {
    }

    /// Throws without levels.
    BuiltMap Build(const MapBuildSettings& settings);

private:
    template <class Element>
    Element& Stack(const std::string& prefab);
    void CreateStage(int levelsCount);
    void AddStageBridge(int nextStage);
    void AddLevels(const MapNode& node);
    void Decorate(const MapNode& node);
    const std::string& FinishPrefab(int levelsCount) const;
    static int CapacityOf(const std::string& prefab);
    engine::Sprite MedalOf(int level) const;

    const MapVisualSettings& m_visual;
    const LiveOpsEventResources& m_resources;
    engine::Object& m_holder;
    engine::Object& m_background;
    const MapBuildSettings* m_settings = nullptr;
    BuiltMap m_map;
    std::array<std::size_t, 2> m_backIndexer{}; ///< how many left and right places have a picture
    int m_ridges = 0;
};

} // namespace modules::liveops
