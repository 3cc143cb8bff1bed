#pragma once

#include "core/bundles/ContentBundle.h"
#include "persistence/records/Fields.h"

namespace modules::liveops
{

/// "MapVisualSettings" among the resources of an event on a map: what its map is built of. Pieces are
/// templates of the program, pictures lie in the same package.
struct MapVisualSettings
{
    std::string PrefabBeforeStart;
    std::string PrefabStart;
    std::string PrefabMiddle;
    /// The last piece of a stage is one of these: that which has just enough room.
    std::vector<std::string> PrefabsFinish;
    std::string PrefabAfterFinish;
    std::string StageBridgePrefab;
    std::string LevelPrefab;

    // Beside the way, in the order of the climb; then from the beginning again.
    std::vector<std::string> BackgroundObjectsLeft;
    std::vector<std::string> BackgroundObjectsRight;
    /// One picture behind the whole map, in place of colours, hills and what stands beside the way.
    std::string SingleBack;
    /// In the order in which they are won. Any more look like the last one.
    std::vector<std::string> MapMedals;

    /// From the upper edge of a gate that has just opened to the lower edge of the screen.
    float BridgeVerticalOffset = 30;
    /// The same for a stage that can't be seen further down.
    float BridgeVerticalOffset2 = -30;

    // Not in the record: these lie beside it, under their names.
    engine::Colour GradientTop;
    engine::Colour GradientBottom;
    engine::Colour BottomObjectTop;
    engine::Colour BottomObjectBottom;
    engine::Colour PathColor;
    engine::Colour BackColor{1, 1, 1, 0}; ///< over `SingleBack`
    engine::Colour CloudsSolidColor;
    engine::Colour CloudsTransparentColor;

    /// None when the package has no map.
    static std::optional<MapVisualSettings> Load(core::ContentBundle& package);
    std::vector<std::string> Prefabs() const;
    bool HasSingleBack() const { return !SingleBack.empty(); }

    template <auto M>
    using Member = persistence::Member<M>;
    using Fields = std::tuple<Member<&MapVisualSettings::PrefabBeforeStart>,
        Member<&MapVisualSettings::PrefabStart>, Member<&MapVisualSettings::PrefabMiddle>,
        Member<&MapVisualSettings::PrefabsFinish>, Member<&MapVisualSettings::PrefabAfterFinish>,
        Member<&MapVisualSettings::StageBridgePrefab>, Member<&MapVisualSettings::LevelPrefab>,
        Member<&MapVisualSettings::BackgroundObjectsLeft>, Member<&MapVisualSettings::BackgroundObjectsRight>,
        Member<&MapVisualSettings::SingleBack>, Member<&MapVisualSettings::MapMedals>,
        Member<&MapVisualSettings::BridgeVerticalOffset>, Member<&MapVisualSettings::BridgeVerticalOffset2>>;
};

} // namespace modules::liveops
