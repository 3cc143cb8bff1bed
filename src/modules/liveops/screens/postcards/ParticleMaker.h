#pragma once

#include "engine/particles/ParticleSystem.h"
#include "ui/layout/RawImageUtils.h"

namespace modules::liveops
{

/// Shows an effect of particles as one flat picture, for as long as it takes.
class ParticleMaker final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Renderer", &ParticleMaker::m_renderer);
        type("Particles", &ParticleMaker::m_particles);
    }

    void RenderForSecondsFromParticles(bool isRealtime);
    void StopRender();

private:
    engine::ObjectRef<ui::RawImageUtils> m_renderer;
    engine::ObjectRef<engine::ParticleSystem> m_particles; ///< the one that lasts longest
};

} // namespace modules::liveops
