#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Tinted.h"
#include "engine/canvas/GraphicMesh.h"

namespace ui
{

/// A light that runs over the picture of its object, again and again, and keeps to its shape: what stands
/// there will come. The picture is white; both colours are given here.
class RunningLight final : public engine::Component,
                           public engine::IMeshModifier,
                           public engine::IRecoloured,
                           public engine::IEveryFrame
{
public:
    static void Describe(auto& type)
    {
        type("Ground", &RunningLight::m_ground);
        type("Light", &RunningLight::m_light);
        type("Width", &RunningLight::m_width);
        type("Duration", &RunningLight::m_duration);
        type("Pause", &RunningLight::m_pause);
    }

    /// It has reached the end, and begins anew.
    engine::Event<RunningLight> Finished;

    void Play();
    /// The ground alone.
    void Stop();

    void OnFrame() override;
    void OnRecoloured() override { Redraw(); }
    void ModifyMesh(engine::GraphicMesh& mesh) override;

protected:
    void OnDisabled() override { m_isPlaying = false; }

private:
    void Redraw();
    /// At a share of the picture's width.
    float BrightnessAt(float place) const;

    engine::Colour m_ground;
    engine::Colour m_light;
    float m_width = 0.7f; ///< of the light, as a share of the picture's
    float m_duration = 1.2f;
    float m_pause = 0.3f;
    bool m_isPlaying = false;
    float m_seconds = 0;
};

} // namespace ui
