#pragma once

#include "engine/particles/ParticleSystem.h"
#include "modules/holidays/screen/HolidayItem.h"

namespace modules::holidays
{

/// Sparks for what appears in the picture. Those that are needed more than once are copied, and used again.
class HolidayParticleSystemsContainer final : public engine::Component
{
public:
    using ParticleSystem = engine::ObjectRef<engine::ParticleSystem>;

    static void Describe(auto& type)
    {
        type("Burst", &HolidayParticleSystemsContainer::m_burst);
        type("Sparkles", &HolidayParticleSystemsContainer::m_sparkles);
        type("Trail", &HolidayParticleSystemsContainer::m_trail);
        type("Lights", &HolidayParticleSystemsContainer::m_lights);
    }

    /// Where each picture isn't transparent, as shares of its size.
    using Shapes = std::map<std::string, std::vector<engine::Vector2>, std::less<>>;
    void SetShapes(Shapes shapes) { m_shapes = std::move(shapes); }

    /// Where a gift opens, in the world.
    void PlayBurst(engine::Vector2 place);
    /// All over the picture.
    void PlayLights() { m_lights->Play(); }
    /// On each item that is no light.
    void PlaySparkles(const std::vector<engine::ObjectRef<HolidayItem>>& items);
    std::vector<ParticleSystem> GetTrails(std::size_t count);

private:
    Shapes m_shapes;
    ParticleSystem m_burst;
    ParticleSystem m_lights;
    // The first one is the template of the others.
    std::vector<ParticleSystem> m_sparkles;
    std::vector<ParticleSystem> m_trail;
};

} // namespace modules::holidays
