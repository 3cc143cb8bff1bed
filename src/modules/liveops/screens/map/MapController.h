#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/ScrollView.h"
#include "modules/liveops/screens/map/LiveOpsMapBuilder.h"
#include "ui/controls/UIGradient.h"

namespace modules::liveops
{

/// The map on the screen. Levels, stages and gates count from 0; gate 0 is the one above stage 0.
class MapController final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Scroll", &MapController::m_scrollRect);
        type("Background", &MapController::m_background);
        type("SingleBack", &MapController::m_singleBack);
        type("BackColour", &MapController::m_backColour);
    }

    engine::Event<MapController, int> LevelTapped;

    /// In place of the last one.
    void CreateMap(const LiveOpsEventResources& resources, const MapBuildSettings& settings);

    engine::ScrollView& Scroll() const { return *m_scrollRect; }
    int LevelsCount() const { return int(m_map.Levels.size()); }
    MapLevel& Level(int index) const { return *m_map.Levels.at(std::size_t(index)); }
    bool HasBridge(int index) const { return index >= 0 && index < int(m_map.StageBridges.size()); }
    void UnlockBridgesBelow(int stage);

    /// To the lower edge of a stage, which then is the upper edge of the screen.
    void GoToBridge(int stage);
    /// The level in the middle, as long as its stage fills the screen.
    void GoToLevel(int level, int stage);
    engine::Routine PlayGoToLevel(int level, int stage);
    /// The gate opens, and the view glides up behind it.
    engine::Routine PlayUnlock(int bridge);

    /// What stands beside the way takes its places. The view may have to be moved.
    void OnRotate(MapScreen screen);

protected:
    void OnCreated() override;

private:
    float ViewHeight() const { return m_scrollRect->Viewport().Place().Size().Y; }
    /// The lower edge of a stage, from below; of one beyond the last, the upper edge of the map.
    float BridgeY(int stage) const;
    float HeightOf(int level) const;
    /// Where the view stands with its lower edge at this height, from 0 at the ground to 1.
    float PositionAt(float height) const;
    float ClearOfClock(float height, int stage) const;
    float PositionOf(int level, int stage) const;
    void ScrollTo(float position) { m_scrollRect->SetNormalisedPosition(engine::Axis::Vertical, position); }
    engine::Tween PlayScroll(std::function<float()> position, double seconds, engine::Ease ease);
    void MoveClouds(bool isAnimated);
    void ShowBackground(const LiveOpsEventResources& resources);

    engine::ObjectRef<engine::ScrollView> m_scrollRect;
    engine::ObjectRef<ui::UIGradient> m_background;
    engine::ObjectRef<engine::Image> m_singleBack;
    engine::ObjectRef<engine::Image> m_backColour; ///< over it
    float m_bridgeVerticalOffset = 0;
    float m_bridgeVerticalOffset2 = 0;
    BuiltMap m_map;
    MapScreen m_screen = MapScreen::Phone;
    engine::Subscription m_scrolled;
    engine::Subscriptions m_taps;
};

} // namespace modules::liveops
