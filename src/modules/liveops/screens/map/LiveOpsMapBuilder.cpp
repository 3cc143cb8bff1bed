#include "modules/liveops/screens/map/LiveOpsMapBuilder.h"

#include "engine/Template.h"
#include "modules/liveops/LiveOpsLocalization.h"
#include "modules/liveops/screens/map/MapBottomObject.h"

#include <numeric>

namespace modules::liveops
{

MapBuildSettings MapBuildSettings::Of(const LiveOpsStageBasedProgress& levels)
{
    MapBuildSettings settings{.MedalsByIncreasing = levels.GetLevelsWithAward()};
    for (int stage = 0; stage < levels.GetStagesCount(); ++stage)
        settings.LevelsByStage.push_back(int(levels.GetLevels(stage).size()));
    return settings;
}

BuiltMap LiveOpsMapBuilder::Build(const MapBuildSettings& settings)
{
    const std::vector<int>& stages = settings.LevelsByStage;
    if (std::accumulate(stages.begin(), stages.end(), 0) <= 0)
        throw std::invalid_argument("LevelsByStage<=0");

    m_settings = &settings;
    auto& bottom = Stack<MapBottomObject>(m_visual.PrefabBeforeStart);
    if (m_visual.HasSingleBack())
        bottom.HideHills();
    else
        bottom.SetColours(m_visual.BottomObjectTop, m_visual.BottomObjectBottom);
    for (std::size_t stage = 0; stage < stages.size(); ++stage)
    {
        if (stage > 0) AddStageBridge(int(stage) + 1);
        CreateStage(stages[stage]);
    }
    Stack<MapElementWithBackground>(m_visual.PrefabAfterFinish);
    return std::move(m_map);
}

/// The first pieces stand in front of the later ones.
template <class Element>
Element& LiveOpsMapBuilder::Stack(const std::string& prefab)
{
    const auto place = [this](engine::Object& object, float height)
    {
        object.Place().SetPivot({0.5f, 0});
        object.Place().SetAnchors({0, 0}, {1, 0});
        object.Place().SetSizeDelta({0, height});
        object.Place().SetAnchoredPosition({0, m_map.Height});
    };
    engine::Object& object = engine::MakeFromTemplate(prefab, m_holder);
    auto* element = object.Find<Element>();
    if (!element) throw std::runtime_error(fmt::format("{} is no such piece of a map", prefab));

    const float height = element->Height();
    object.SetSiblingIndex(m_background.SiblingIndex() + 1);
    place(object, height);
    if (engine::Object* behind = element->Behind())
    {
        behind->SetParent(m_background, engine::Keep::LocalPlace);
        behind->SetAsFirstSibling();
        place(*behind, height);
        m_map.Objects.push_back(*behind);
    }
    m_map.Objects.push_back(object);
    m_map.Height += height;
    return *element;
}

void LiveOpsMapBuilder::AddStageBridge(int nextStage)
{
    auto& bridge = Stack<MapStageBridge>(m_visual.StageBridgePrefab);
    bridge.SetPathColor(m_visual.PathColor);
    bridge.Clouds().SetColors(m_visual.CloudsTransparentColor, m_visual.CloudsSolidColor);
    bridge.Locker().Setup(
        LiveOpsLocalization::FormatMapStageLocker(nextStage, int(m_settings->LevelsByStage.size())));
    m_map.StageBridges.push_back(bridge);
}

void LiveOpsMapBuilder::CreateStage(int levelsCount)
{
    const std::string& finish = FinishPrefab(levelsCount);
    int left = levelsCount;
    for (bool isStart = true; left > 0; isStart = false)
    {
        const std::string& prefab = isStart                      ? m_visual.PrefabStart
                                    : left <= CapacityOf(finish) ? finish
                                                                 : m_visual.PrefabMiddle;
        MapNode& node = Stack<MapNode>(prefab);
        if (node.LevelsCapacity() == 0) throw std::runtime_error(fmt::format("{} has no levels", prefab));

        // A stage never ends in its first piece, when that would be full.
        if (left < node.LevelsCapacity())
            node.DecreaseCapacity(left);
        else if (isStart && left == node.LevelsCapacity())
            node.DecreaseCapacity(left - 1);
        left -= node.LevelsCapacity();
        node.SetPathColor(m_visual.PathColor);
        Decorate(node);
        AddLevels(node);
        m_map.Nodes.push_back(node);
    }
}

/// That which has just enough room for what start and middle pieces leave over.
const std::string& LiveOpsMapBuilder::FinishPrefab(int levelsCount) const
{
    std::vector<std::pair<int, const std::string*>> candidates;
    for (const std::string& prefab : m_visual.PrefabsFinish)
        candidates.emplace_back(CapacityOf(prefab), &prefab);
    if (candidates.empty()) return m_visual.PrefabMiddle;

    std::ranges::sort(candidates);
    const int middle = std::max(1, CapacityOf(m_visual.PrefabMiddle));
    const int left = levelsCount - CapacityOf(m_visual.PrefabStart);
    const int rest = left <= 0 ? 0 : (left - 1) % middle + 1;
    const auto fits = std::ranges::find_if(candidates, [rest](const auto& one) { return one.first >= rest; });
    return *(fits == candidates.end() ? candidates.back() : *fits).second;
}

int LiveOpsMapBuilder::CapacityOf(const std::string& prefab)
{
    const auto* node = engine::SampleOf(prefab).Find<MapNode>();
    return node ? node->LevelsCapacity() : 0;
}

void LiveOpsMapBuilder::Decorate(const MapNode& node)
{
    if (m_visual.HasSingleBack())
    {
        if (engine::Object* behind = node.Behind()) behind->SetActive(false);
        return;
    }

    for (MapNodeBackgroundObject* place : node.BackgroundObjects())
    {
        const bool isLeft = place->Positioning() == MapNodeBackgroundObject::PositionType::Left;
        const auto& pictures = isLeft ? m_visual.BackgroundObjectsLeft : m_visual.BackgroundObjectsRight;
        if (!pictures.empty())
            place->Setup(m_resources.Picture(pictures[m_backIndexer[isLeft]++ % pictures.size()]));
    }
    engine::Object* ridge = node.Behind() ? node.Behind()->FindChild("Ridge") : nullptr;
    if (!ridge) return;

    ridge->SetAsFirstSibling();
    if (m_ridges++ % 2 == 1) ridge->Place().SetScale({-1, 1, 1});
}

void LiveOpsMapBuilder::AddLevels(const MapNode& node)
{
    for (int i = 0; i < node.LevelsCapacity(); ++i)
    {
        const int number = int(m_map.Levels.size()) + 1;
        engine::Object& object = engine::MakeFromTemplate(m_visual.LevelPrefab, node.LevelHolder(i));
        object.SetName(fmt::format("Level{}", number));
        auto* level = object.Find<MapLevel>();
        if (!level) throw std::runtime_error(fmt::format("{} is no level of a map", m_visual.LevelPrefab));
        level->Setup(number, MedalOf(number));
        m_map.Levels.push_back(*level);
    }
}

engine::Sprite LiveOpsMapBuilder::MedalOf(int level) const
{
    const auto& levels = m_settings->MedalsByIncreasing;
    const auto& pictures = m_visual.MapMedals;
    const auto found = std::ranges::find(levels, level);
    if (found == levels.end() || pictures.empty()) return {};
    return m_resources.Picture(pictures[std::min(std::size_t(found - levels.begin()), pictures.size() - 1)]);
}

} // namespace modules::liveops
