#include "modules/liveops/screens/postcards/ParticleMaker.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"

namespace modules::liveops
{

void ParticleMaker::RenderForSecondsFromParticles(bool isRealtime)
{
    if (core::ScreenUtils::IsTablet())
    {
        // A square still covers the screen when the device is turned meanwhile.
        const engine::Vector2 room = Owner().Parent()->Place().Size();
        const float side = std::max(room.X, room.Y);
        Place().SetSize({side, side});
    }
    m_renderer->RenderForSeconds(m_particles->Seconds(), isRealtime);
    m_particles->Clear();
    m_particles->Play();
}

void ParticleMaker::StopRender()
{
    m_particles->Stop();
    m_renderer->StopRender();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::ParticleMaker>;
