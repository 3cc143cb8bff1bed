#pragma once

#include "engine/Component.h"
#include "engine/Ease.h"
#include "engine/ObjectRef.h"
#include "engine/Tween.h"

namespace modules::common
{

/// Somebody may be in there: it rests, then shakes, again and again.
class GiftBox final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Box", &GiftBox::m_box);
        type("StartAngle", &GiftBox::m_startAngle);
        type("TargetAngle", &GiftBox::m_targetAngle);
        type("Delay", &GiftBox::m_delay);
        type("Duration", &GiftBox::m_duration);
        type("Cycles", &GiftBox::m_cycles);
        type("Ease", &GiftBox::m_ease);
    }

    /// At which it rests, in degrees.
    void SetStartAngle(float angle);

protected:
    void OnEnabled() override { Shake(); }
    void OnDisabled() override;

private:
    void Shake();

    engine::ObjectRef<engine::Object> m_box;
    float m_startAngle = 9;
    float m_targetAngle = 9;
    float m_delay = 3; // seconds
    float m_duration = 0.1f;
    int m_cycles = 6;
    engine::Ease m_ease = engine::Ease::InOutSine;
    engine::Tween m_shaking;
};

} // namespace modules::common
