#pragma once

#include "engine/Object.h"
#include "engine/Routine.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "modules/liveops/event/LiveOpsLevels.h"
#include "modules/liveops/screens/map/BadgeController.h"
#include "ui/controls/ProgressRing.h"

namespace modules::liveops
{

enum class MapLevelStateType
{
    Hidden = 0,
    Locked = 1,
    Current = 2,
    Done = 3,
};

MapLevelStateType ToMapType(LiveOpsLevelState state);

/// A level on the map. Only a current one can be tapped.
class MapLevel final : public engine::Component, public engine::IPointerDown, public engine::IPointerUp
{
public:
    static void Describe(auto& type)
    {
        type("States", &MapLevel::m_states);
        type("Locked", &MapLevel::m_locked);
        type("Done", &MapLevel::m_done);
        type("Current", &MapLevel::m_current);
        type("Number", &MapLevel::m_number);
        type("Progress", &MapLevel::m_progress);
        type("Medal", &MapLevel::m_medal);
    }

    engine::Button& PlayButton() const { return *Owner().Find<engine::Button>(); }

    /// Counts from 1. An empty medal is none.
    void Setup(int number, const engine::Sprite& medal);
    void SetState(MapLevelStateType state);
    /// Of a begun level; 0 shows none.
    void SetProgress(float progress);
    /// Done, and its medal goes.
    engine::Routine PlayDone();

    // It lies still under a finger.
    void OnPointerDown(const engine::Pointer&) override { Pulse(false); }
    void OnPointerUp(const engine::Pointer&) override { Pulse(m_current->IsActiveSelf()); }

private:
    void ShowState(MapLevelStateType state);
    void Pulse(bool isOn);

    engine::ObjectRef<engine::Object> m_states;
    engine::ObjectRef<engine::Object> m_locked;
    engine::ObjectRef<engine::Object> m_done;
    engine::ObjectRef<engine::Object> m_current;
    engine::ObjectRef<engine::Text> m_number;
    engine::ObjectRef<ui::ProgressRing> m_progress;
    engine::ObjectRef<BadgeController> m_medal;
    bool m_hasMedal = false;
    engine::Tween m_pulse;
};

} // namespace modules::liveops
