#include "modules/liveops/screens/map/MapLevel.h"

#include "engine/Type.h"

namespace modules::liveops
{

MapLevelStateType ToMapType(LiveOpsLevelState state)
{
    switch (state)
    {
    case LiveOpsLevelState::Unlocked:
    case LiveOpsLevelState::Played:
        return MapLevelStateType::Current;
    case LiveOpsLevelState::Complete:
        return MapLevelStateType::Done;
    default:
        return MapLevelStateType::Locked;
    }
}

void MapLevel::Setup(int number, const engine::Sprite& medal)
{
    m_number->SetText(std::to_string(number));
    m_hasMedal = bool(medal);
    if (m_hasMedal) m_medal->Setup(medal);
    SetState(MapLevelStateType::Locked);
}

void MapLevel::SetState(MapLevelStateType state)
{
    ShowState(state);
    m_medal->Owner().SetActive(m_hasMedal && state != MapLevelStateType::Done);
}

void MapLevel::ShowState(MapLevelStateType state)
{
    Owner().SetActive(state != MapLevelStateType::Hidden);
    m_locked->SetActive(state == MapLevelStateType::Locked);
    m_done->SetActive(state == MapLevelStateType::Done);
    m_current->SetActive(state == MapLevelStateType::Current);
    PlayButton().SetIsInteractable(state == MapLevelStateType::Current);
    SetProgress(0);
    Pulse(state == MapLevelStateType::Current);
}

void MapLevel::Pulse(bool isOn)
{
    constexpr float Largest = 7.f / 6;
    constexpr double Seconds = 0.3;
    m_pulse.Kill();
    m_states->Place().SetScale(1);
    if (isOn)
        m_pulse = engine::Tween::Scale(*m_states, Largest, Seconds, engine::Ease::InOutQuad)
                      .Loops(engine::Tween::Endless, engine::Loop::Yoyo)
                      .RealTime();
}

void MapLevel::SetProgress(float progress)
{
    m_progress->Owner().SetActive(progress > 0);
    m_progress->SetProgress(progress);
}

engine::Routine MapLevel::PlayDone()
{
    ShowState(MapLevelStateType::Done);
    if (m_hasMedal) co_await m_medal->PlayHide();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::MapLevel>;
