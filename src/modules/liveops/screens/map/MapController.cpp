#include "modules/liveops/screens/map/MapController.h"

#include "engine/Type.h"
#include "engine/canvas/Fitters.h"
#include "modules/liveops/screens/LiveOpsDeviceDependedRectTransform.h"

namespace modules::liveops
{

void MapController::OnCreated()
{
    m_scrolled = m_scrollRect->ValueChanged.Subscribe([this](engine::Vector2) { MoveClouds(true); });
}

void MapController::CreateMap(const LiveOpsEventResources& resources, const MapBuildSettings& settings)
{
    if (!resources.Map) throw std::invalid_argument("An event of another kind has no map");

    m_taps.clear();
    for (const auto& object : std::exchange(m_map, {}).Objects)
        if (object) object->DestroyNow();
    m_scrollRect->SetTakesFinger(true); // the last map may have gone in the middle of something

    const MapVisualSettings& visual = *resources.Map;
    m_bridgeVerticalOffset = visual.BridgeVerticalOffset;
    m_bridgeVerticalOffset2 = visual.BridgeVerticalOffset2;
    ShowBackground(resources);
    engine::Object& content = *m_scrollRect->Content();
    m_map = LiveOpsMapBuilder(resources, content, m_background->Owner()).Build(settings);
    content.Place().SetPivot({0.5f, 0});
    content.Place().SetAnchors({0, 0}, {1, 0});
    content.Place().SetSizeDelta({0, m_map.Height});
    for (int i = 0; i < LevelsCount(); ++i)
        m_taps.Listen(Level(i).PlayButton().Clicked, [this, i] { LevelTapped.Raise(i); });
    OnRotate(m_screen);
}

void MapController::ShowBackground(const LiveOpsEventResources& resources)
{
    const MapVisualSettings& visual = *resources.Map;
    m_background->Color1 = visual.GradientTop;
    m_background->Color2 = visual.GradientBottom;
    m_background->ManualUpdate();

    const engine::Sprite picture =
        visual.HasSingleBack() ? resources.Picture(visual.SingleBack) : engine::Sprite();
    m_singleBack->Owner().SetActive(bool(picture));
    m_backColour->Owner().SetActive(bool(picture));
    if (!picture) return;

    m_singleBack->SetSprite(picture);
    m_singleBack->Owner().Find<engine::AspectRatioFitter>()->SetRatio(picture.Size().X / picture.Size().Y);
    m_backColour->SetColour(visual.BackColor);
}

void MapController::UnlockBridgesBelow(int stage)
{
    for (int i = 0; i < stage && HasBridge(i); ++i)
        m_map.StageBridges[std::size_t(i)]->Unlock();
}

float MapController::BridgeY(int stage) const
{
    if (stage <= 0) return 0;
    if (!HasBridge(stage - 1)) return m_map.Height;
    const MapStageBridge& bridge = *m_map.StageBridges[std::size_t(stage - 1)];
    return bridge.Place().AnchoredPosition().Y + bridge.Height() + m_bridgeVerticalOffset2;
}

float MapController::HeightOf(int level) const
{
    const engine::Object& holder = *Level(level).Owner().Parent();
    return holder.Parent()->Place().AnchoredPosition().Y + holder.Place().LocalPosition().Y;
}

float MapController::PositionAt(float height) const
{
    const float room = m_map.Height - ViewHeight();
    return room > 0 ? std::clamp(height / room, 0.f, 1.f) : 0;
}

/// The clock above the map would cover half of the next gate's lock: it is in sight as a whole, or not at
/// all.
float MapController::ClearOfClock(float height, int stage) const
{
    constexpr float LockBottom = 36, LockTop = 130, ClockRoom = 42;
    if (!HasBridge(stage)) return height;

    const float gate = m_map.StageBridges[std::size_t(stage)]->Place().AnchoredPosition().Y - ViewHeight();
    const float without = gate + LockBottom, with = gate + LockTop + ClockRoom;
    if (height <= without || height >= with) return height;
    return without >= BridgeY(stage) ? without : std::min(with, BridgeY(stage + 1) - ViewHeight());
}

float MapController::PositionOf(int level, int stage) const
{
    const float centred = HeightOf(level) - ViewHeight() / 2;
    const float height = std::min(std::max(centred, BridgeY(stage)), BridgeY(stage + 1) - ViewHeight());
    return PositionAt(ClearOfClock(height, stage));
}

void MapController::GoToBridge(int stage)
{
    ScrollTo(PositionAt(BridgeY(stage) - ViewHeight()));
    MoveClouds(false);
}

void MapController::GoToLevel(int level, int stage)
{
    ScrollTo(PositionOf(level, stage));
    MoveClouds(false);
}

/// The place is asked for at each step: the screen may be turned on the way.
engine::Tween MapController::PlayScroll(std::function<float()> position, double seconds, engine::Ease ease)
{
    const auto scroll = [this, from = m_scrollRect->NormalisedPosition(engine::Axis::Vertical),
                            position = std::move(position)](float share)
    { ScrollTo(std::lerp(from, position(), share)); };
    return engine::Tween::Value(0.f, 1.f, seconds, scroll, ease).RealTime().TiedTo(*this);
}

engine::Routine MapController::PlayGoToLevel(int level, int stage)
{
    co_await PlayScroll([=, this] { return PositionOf(level, stage); }, 0.3, engine::Ease::OutQuad);
}

engine::Routine MapController::PlayUnlock(int bridge)
{
    const engine::ObjectRef<MapStageBridge> gate = m_map.StageBridges.at(std::size_t(bridge));
    m_scrollRect->SetTakesFinger(false);
    co_await gate->PlayUnlock();
    const float top = gate->Place().AnchoredPosition().Y + gate->Height() - m_bridgeVerticalOffset;
    co_await PlayScroll(
        [=, this] { return PositionAt(ClearOfClock(top, bridge + 1)); }, 1.5, engine::Ease::InOutCubic);
    m_scrollRect->SetTakesFinger(true);
}

void MapController::MoveClouds(bool isAnimated)
{
    const float room = std::max(0.f, m_map.Height - ViewHeight());
    const float top = ViewHeight() + room * m_scrollRect->NormalisedPosition(engine::Axis::Vertical);
    for (const auto& bridge : m_map.StageBridges)
        bridge->Clouds().SetDistance(
            (top - bridge->Place().AnchoredPosition().Y) / ViewHeight(), m_screen, isAnimated);
}

void MapController::OnRotate(MapScreen screen)
{
    m_screen = screen;
    for (const auto& object : m_map.Objects)
        for (auto* place : object->FindAllBelow<LiveOpsDeviceDependedRectTransform>())
            place->OnRotate(screen == MapScreen::TurnedTablet);
    MoveClouds(false);
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::MapController>;
