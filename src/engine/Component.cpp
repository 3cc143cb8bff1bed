#include "engine/Component.h"

#include "engine/Host.h"

namespace engine
{

Host& Component::GetHost() const
{
    return m_owner->GetHost();
}

Placement& Component::Place() const
{
    return m_owner->Place();
}

void Component::SetEnabled(bool isEnabled)
{
    if (isEnabled == m_isEnabled) return;

    m_isEnabled = isEnabled;
    if (!m_owner) return;
    GetHost().MarkPictureChanged();
    UpdateSwitch();
}

void Component::UpdateSwitch()
{
    const bool isOn = m_isCreated && IsAlive() && m_isEnabled && m_owner->IsActive();
    if (isOn == m_isSwitchedOn) return;

    m_isSwitchedOn = isOn;
    if (!isOn)
    {
        GetHost().Guard([&] { OnDisabled(); });
        return;
    }
    if (!m_isStarted && !std::exchange(m_isWaitingForStart, true)) GetHost().QueueStart(*this);
    GetHost().Guard([&] { OnEnabled(); });
}

RoutineHandle Component::StartRoutine(Routine routine)
{
    if (!IsAlive() || !m_owner->IsActive()) return {};
    return GetHost().m_routines.Start(*this, std::move(routine));
}

void Component::StopRoutines()
{
    GetHost().m_routines.StopAllOf(*this);
}

void Component::Destroy()
{
    if (!IsAlive()) return;

    EndLife();
    StopRoutines();
    GetHost().MarkPictureChanged();
    auto& siblings = m_owner->m_components;
    const auto place = std::ranges::find(siblings, this, &std::unique_ptr<Component>::get);
    auto self = std::move(*place);
    siblings.erase(place);
    GetHost().Bury(std::move(self));
}

} // namespace engine
