/*
 * Plays the particle effects of the picture, growing two pools on demand: sparkles that sit on
 * items, and trails that the caller moves. The pools don't shrink, and each use starts again at
 * the first entry, so a later call takes over the effects of an earlier one.
 */
#include "modules/holidays/screen/HolidayParticleSystemsContainer.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace modules::holidays
{

namespace
{

constexpr float SparklesForEachPixel = 0.0005f; // a second

/// The pooled effect of this number, or another copy.
engine::ParticleSystem& FromPool(
    std::vector<HolidayParticleSystemsContainer::ParticleSystem>& pool, std::size_t number)
{
    // Needs at least the template in the pool. With one entry and number 2, two copies are made
    // beside it and the second is returned.
    while (pool.size() <= number)
    {
        engine::Object& first = pool.front()->Owner();
        pool.emplace_back(*engine::Copy(first, *first.Parent()).Find<engine::ParticleSystem>());
    }
    return *pool[number];
}

} // namespace

void HolidayParticleSystemsContainer::PlayBurst(engine::Vector2 place)
{
    m_burst->Place().SetPosition(place);
    m_burst->Play();
}

void HolidayParticleSystemsContainer::PlaySparkles(const std::vector<engine::ObjectRef<HolidayItem>>& items)
{
    std::size_t number = 0;
    for (const auto& item : items)
    {
        // The number grows only past this check, so skipped items use up no pooled effect.
        if (item->IsLighting() || !item->Picture().Sprite()) continue;

        engine::ParticleSystem& sparkles = FromPool(m_sparkles, number++);
        sparkles.Owner().SetParent(item->Owner(), engine::Keep::LocalPlace);
        sparkles.Place().Stretch();
        const auto shape = m_shapes.find(item->Settings().Sprite);
        sparkles.SetShape(shape == m_shapes.end() ? std::vector<engine::Vector2>() : shape->second);
        const engine::Vector2 size = item->Picture().Sprite().PixelSize();
        // A picture of 200 by 100 pixels gets 20000 * 0.0005 = 10 sparkles a second.
        sparkles.SetRate(size.X * size.Y * SparklesForEachPixel);
        sparkles.Play();
    }
}

std::vector<HolidayParticleSystemsContainer::ParticleSystem> HolidayParticleSystemsContainer::GetTrails(
    std::size_t count)
{
    std::vector<ParticleSystem> trails;
    for (std::size_t i = 0; i < count; ++i)
        trails.emplace_back(FromPool(m_trail, i));
    return trails;
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayParticleSystemsContainer>;
