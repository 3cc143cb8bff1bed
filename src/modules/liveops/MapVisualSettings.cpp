#include "modules/liveops/MapVisualSettings.h"

#include "core/bundles/BundleText.h"

namespace modules::liveops
{

std::optional<MapVisualSettings> MapVisualSettings::Load(core::ContentBundle& package)
{
    auto settings = core::LoadBundleRecord<MapVisualSettings>(package, "MapVisualSettings");
    if (!settings) return {};

    constexpr std::pair<const char*, engine::Colour MapVisualSettings::*> Colours[] = {
        {"GradientTop", &MapVisualSettings::GradientTop},
        {"GradientBottom", &MapVisualSettings::GradientBottom},
        {"BottomObjectTop", &MapVisualSettings::BottomObjectTop},
        {"BottomObjectBottom", &MapVisualSettings::BottomObjectBottom},
        {"PathColor", &MapVisualSettings::PathColor},
        {"BackColor", &MapVisualSettings::BackColor},
        {"CloudsSolidColor", &MapVisualSettings::CloudsSolidColor},
        {"CloudsTransparentColor", &MapVisualSettings::CloudsTransparentColor},
    };
    for (const auto& [name, colour] : Colours)
        (*settings).*colour = package.Load<engine::Colour>(name).value_or((*settings).*colour);
    return settings;
}

std::vector<std::string> MapVisualSettings::Prefabs() const
{
    std::vector<std::string> prefabs = PrefabsFinish;
    prefabs.insert(prefabs.end(),
        {PrefabBeforeStart, PrefabStart, PrefabMiddle, PrefabAfterFinish, StageBridgePrefab, LevelPrefab});
    return prefabs;
}

} // namespace modules::liveops
