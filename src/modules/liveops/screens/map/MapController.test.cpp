#include "modules/liveops/screens/map/MapController.h"

#include "engine/Assets.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/Fitters.h"

namespace modules::liveops
{

namespace
{

/// The map of the real package, on a screen of any size.
struct TestMap
{
    explicit TestMap(engine::Vector2 screen = {375, 667})
    {
        Resources.ResourcePack =
            core::ContentBundle::Open(engine::FindAsset("packages/map_resources.bundle"));
        Resources.Map = MapVisualSettings::Load(*Resources.ResourcePack);
        engine::Object& window = Host.Make();
        window.Place().SetSize(screen);
        View = engine::MakeFromTemplate("liveops/map/view", window).Find<MapController>();
    }

    /// From below: where a point of the map is on the screen, as a share of its height.
    float HeightOnScreen(const engine::Object& object) const
    {
        const engine::Placement& window = View->Place();
        const engine::Vector2 place = window.FromWorld() * object.Place().Position().XY();
        return (place.Y - window.OwnRect().Y) / window.Size().Y;
    }

    engine::TestHost Host;
    LiveOpsEventResources Resources;
    engine::ObjectRef<MapController> View;
};

} // namespace

TEST_CASE("LiveOpsMapBuilder: a stage gets the pieces that have just enough room")
{
    struct Case
    {
        std::vector<int> Stages;
        std::vector<int> Pieces;
    };
    const Case cases[] = {
        {{1}, {1}},
        {{2}, {2}},
        {{3}, {2, 1}}, // no stage ends in its first piece, full as that is
        {{4}, {3, 1}},
        {{8}, {3, 3, 2}},
        {{9}, {3, 3, 3}},
        {{10}, {3, 3, 3, 1}},
        {{3, 4, 5}, {2, 1, 3, 1, 3, 2}},
    };
    TestMap map;
    for (const Case& c : cases)
    {
        CAPTURE(c.Stages.size());
        CAPTURE(c.Stages.front());
        engine::Object& holder = map.Host.Make();
        engine::Object& background = holder.AddChild("Background");
        const BuiltMap built = LiveOpsMapBuilder(map.Resources, holder, background).Build({c.Stages, {}});
        std::vector<int> pieces;
        for (const auto& node : built.Nodes)
            pieces.push_back(node->LevelsCapacity());
        CHECK(pieces == c.Pieces);
        CHECK(built.StageBridges.size() == c.Stages.size() - 1);
    }
}

TEST_CASE("LiveOpsMapBuilder: no map is built of templates that were made for something else")
{
    using Visual = MapVisualSettings;
    for (const auto piece : {&Visual::PrefabBeforeStart, &Visual::PrefabStart, &Visual::StageBridgePrefab,
             &Visual::PrefabAfterFinish, &Visual::LevelPrefab})
    {
        TestMap map;
        (*map.Resources.Map).*piece = "liveops/map/view";
        CHECK_THROWS(map.View->CreateMap(map.Resources, {{3, 4}, {3, 7}}));
    }
}

TEST_CASE("MapController: the level to play is in sight, and so is the gate at the end of a stage")
{
    const std::vector<int> stages{3, 4, 5};
    for (const engine::Vector2 screen : {engine::Vector2{375, 667}, {375, 812}, {768, 1024}, {1024, 768}})
    {
        CAPTURE(screen.X);
        CAPTURE(screen.Y);
        TestMap map(screen);
        map.View->CreateMap(map.Resources, {stages, {3, 7, 12}});
        int level = 0;
        for (int stage = 0; stage < int(stages.size()); ++stage)
            for (int i = 0; i < stages[std::size_t(stage)]; ++i, ++level)
            {
                CAPTURE(level);
                const bool isLast = i + 1 == stages[std::size_t(stage)] && map.View->HasBridge(stage);
                if (isLast)
                    map.View->GoToBridge(stage + 1);
                else
                    map.View->GoToLevel(level, stage);
                const float height = map.HeightOnScreen(map.View->Level(level).Owner());
                CHECK(height > 0.05f);
                CHECK(height < 0.95f);
            }
    }
}

TEST_CASE("MapController: an event of another kind that comes with the map's screen has none")
{
    TestMap map;
    map.Resources.Map.reset();
    CHECK_THROWS_AS(map.View->CreateMap(map.Resources, {{3, 4}, {3, 7}}), std::invalid_argument);
}

TEST_CASE("MapController: one picture may lie behind the whole map, and nothing else then")
{
    TestMap map;
    const auto count = [&]<class Part>(const Part*)
    {
        return std::ranges::count_if(map.View->Owner().FindAllBelow<Part>(),
            [](const Part* part) { return part->Owner().IsActive(); });
    };
    const MapNodeBackgroundObject* decorations = nullptr;
    const engine::AspectRatioFitter* pictures = nullptr;
    map.View->CreateMap(map.Resources, {{3, 4}, {3, 7}});
    CHECK(count(decorations) > 0);
    CHECK(count(pictures) == 0);

    map.Resources.Map->SingleBack = "map_sky";
    map.View->CreateMap(map.Resources, {{3, 4}, {3, 7}});
    CHECK(count(decorations) == 0);
    CHECK(count(pictures) == 1);
}

TEST_CASE("MapController: a gate leads to the next level, also when the tablet is turned on the way")
{
    TestMap map({768, 1024});
    map.View->CreateMap(map.Resources, {{3, 4, 5}, {3, 7, 12}});
    map.View->GoToBridge(1);
    map.View->StartRoutine(map.View->PlayUnlock(0));
    map.Host.Run(1);
    map.View->Owner().Parent()->Place().SetSize({1024, 768});
    map.View->OnRotate(MapScreen::TurnedTablet);
    map.Host.Run(3);
    const float height = map.HeightOnScreen(map.View->Level(3).Owner());
    CHECK(height > 0.05f);
    CHECK(height < 0.5f);
}

} // namespace modules::liveops
