#include "modules/liveops/screens/map/LockerController.h"

#include "engine/Tween.h"
#include "engine/Type.h"

namespace modules::liveops
{

engine::Routine LockerController::PlayUnlock()
{
    constexpr auto Ease = engine::Ease::InOutQuad;
    const engine::Vector2 arc = m_lockerArc->Place().AnchoredPosition();
    co_await engine::Tween::MoveAnchoredY(*m_lockerArc, arc.Y + m_arcRise, 0.2, Ease).RealTime();
    co_await engine::Tween::MoveAnchoredX(*m_lockerArc, arc.X + m_arcAside, 0.15, Ease).RealTime();
    engine::Tween::Fade(m_lockerCG, 0, 0.4, Ease)
        .RealTime()
        .TiedTo(*this)
        .OnComplete([this] { SetUnlocked(); });
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LockerController>;
