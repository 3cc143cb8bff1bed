#pragma once

#include "engine/Tween.h"
#include "engine/Type.h"
#include "engine/particles/ParticleSystem.h"

namespace ui
{

/// Fades a particle system away some time after it has begun.
class RendererMaterialFader final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("WaitBeforeFadeTime", &RendererMaterialFader::m_waitBeforeFadeTime);
        type("FadeTime", &RendererMaterialFader::m_fadeTime);
    }

    void RestartFadeAnimation();
    void PauseFadeAnimation() { m_fading.Pause(); }
    void UnPauseFadeAnimation() { m_fading.Resume(); }
    void StopFadeAnimation() { m_fading.Kill(); }

protected:
    void OnEnabled() override { RestartFadeAnimation(); }
    void OnDisabled() override { StopFadeAnimation(); }

private:
    float m_waitBeforeFadeTime = 4.5f; // seconds
    float m_fadeTime = 1;
    engine::Tween m_fading;
};

/// A straight line through two points; sizes beyond them are on it too.
struct LerpParams
{
    float SizeA = 0;
    float ValueA = 1;
    float SizeB = 1;
    float ValueB = 1;

    float Evaluate(float size) const { return ValueA + (size - SizeA) / (SizeB - SizeA) * (ValueB - ValueA); }
};
/// As "5 1 10 2".
void ReadValue(std::string_view text, LerpParams& value, const engine::ValueScope& scope);

/// Beside a particle system of such an effect: what of it changes with the effect's size, or with the device.
class ParticleSystemLifetimeLerpParams final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Lifetime", &ParticleSystemLifetimeLerpParams::m_lifetime);
        type("Gravity", &ParticleSystemLifetimeLerpParams::m_gravityRefValue);
        type("PhoneShape", &ParticleSystemLifetimeLerpParams::m_phoneShape);
        type("TabletShape", &ParticleSystemLifetimeLerpParams::m_tabletShape);
    }

    void Apply(engine::ParticleSystem& system, float size, float scale) const;

private:
    std::optional<LerpParams> m_lifetime;
    std::optional<engine::Vector2> m_gravityRefValue; ///< at the scale 1
    /// How large the place is where its particles appear.
    std::optional<engine::Vector2> m_phoneShape;
    std::optional<engine::Vector2> m_tabletShape;
};

/// One effect of several particle systems, as large as what it belongs to.
class ParticleSystemScaleSetter final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Systems", &ParticleSystemScaleSetter::m_particleSystems);
        type("Scale", &ParticleSystemScaleSetter::m_scaleParams);
    }

    const std::vector<engine::ObjectRef<engine::ParticleSystem>>& ParticleSystems() const
    {
        return m_particleSystems;
    }
    void Setup(float size);

    /// Without a restart, what is paused goes on, and what plays is left alone.
    void PlayParticles(bool withRestart);
    void PauseParticles();
    void UnPauseParticles();
    void StopParticles();

private:
    void ForEach(const std::function<void(engine::ParticleSystem&, RendererMaterialFader*)>& action) const;

    std::vector<engine::ObjectRef<engine::ParticleSystem>> m_particleSystems;
    LerpParams m_scaleParams;
};

} // namespace ui
