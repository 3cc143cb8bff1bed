/*
 * Sizes an effect of several particle systems from one number, and plays, pauses or stops them
 * together with the fades found on their objects. Straight lines through two points turn that size
 * into the scale of the whole and the life of a system; the scale in turn multiplies gravity.
 * Every such call reaches the systems through ForEach, which passes over empty references and
 * hands on a null fader where a system has none.
 */
#include "ui/controls/ParticleSystemScaleSetter.h"

#include "core/ScreenUtils.h"

namespace ui
{

void ReadValue(std::string_view text, LerpParams& value, const engine::ValueScope&)
{
    std::array<float, 4> numbers{};
    engine::ReadNumbers(text, numbers);
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
    // Evaluate divides by SizeB - SizeA, so "5 1 5 2" is refused here and not met later as a
    // division by zero.
    if (value.SizeA == value.SizeB) throw std::runtime_error("the two sizes must differ");
}

void RendererMaterialFader::RestartFadeAnimation()
{
    m_fading.Kill();
    auto* system = Owner().Find<engine::ParticleSystem>();
    if (!system) return;

    // An earlier fade may have left it partly or wholly clear, so it is made opaque before the new
    // wait begins.
    system->SetColour(system->GetColour().WithAlpha(1));
    m_fading = engine::Tween::Fade(engine::ObjectRef<engine::ITinted>(system), 0, m_fadeTime)
                   .After(m_waitBeforeFadeTime);
}

void ParticleSystemLifetimeLerpParams::Apply(engine::ParticleSystem& system, float size, float scale) const
{
    if (m_lifetime) system.SetLife(m_lifetime->Evaluate(size));
    if (m_gravityRefValue) system.SetGravity(*m_gravityRefValue * scale);
    if (const auto& shape = core::ScreenUtils::IsTablet() ? m_tabletShape : m_phoneShape)
        system.Place().SetSize(*shape);
}

void ParticleSystemScaleSetter::ForEach(
    const std::function<void(engine::ParticleSystem&, RendererMaterialFader*)>& action) const
{
    for (const auto& system : m_particleSystems)
        if (system) action(*system, system->Owner().Find<RendererMaterialFader>());
}

void ParticleSystemScaleSetter::Setup(float size)
{
    const float scale = m_scaleParams.Evaluate(size);
    Place().SetScale(scale);
    ForEach(
        [&](engine::ParticleSystem& system, RendererMaterialFader*)
        {
            if (const auto* own = system.Owner().Find<ParticleSystemLifetimeLerpParams>())
                own->Apply(system, size, scale);
        });
}

void ParticleSystemScaleSetter::PlayParticles(bool withRestart)
{
    ForEach(
        [&](engine::ParticleSystem& system, RendererMaterialFader* fader)
        {
            // Read before Stop and Play can change it, as the choice of fade below needs the state
            // from before the call.
            const bool isPaused = system.IsPaused();
            if (!withRestart && system.IsPlaying() && !isPaused) return;
            if (withRestart)
            {
                system.Stop();
                system.Clear();
            }
            system.Play();
            if (!fader) return;
            // A system that goes on keeps what is left of its fade; one that begins anew gets the
            // whole wait again.
            if (isPaused && !withRestart)
                fader->UnPauseFadeAnimation();
            else
                fader->RestartFadeAnimation();
        });
}

void ParticleSystemScaleSetter::PauseParticles()
{
    ForEach(
        [](engine::ParticleSystem& system, RendererMaterialFader* fader)
        {
            system.Pause();
            if (fader) fader->PauseFadeAnimation();
        });
}

void ParticleSystemScaleSetter::UnPauseParticles()
{
    ForEach(
        [](engine::ParticleSystem& system, RendererMaterialFader* fader)
        {
            // The check keeps a stopped system from being started by this.
            if (system.IsPaused()) system.Play();
            if (fader) fader->UnPauseFadeAnimation();
        });
}

void ParticleSystemScaleSetter::StopParticles()
{
    ForEach(
        [](engine::ParticleSystem& system, RendererMaterialFader* fader)
        {
            system.Stop();
            system.Clear();
            if (fader) fader->StopFadeAnimation();
        });
}

} // namespace ui

template struct engine::Registered<ui::RendererMaterialFader>;
template struct engine::Registered<ui::ParticleSystemLifetimeLerpParams>;
template struct engine::Registered<ui::ParticleSystemScaleSetter>;
