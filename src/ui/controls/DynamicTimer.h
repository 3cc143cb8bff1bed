#pragma once

#include "engine/Component.h"
#include "engine/Ease.h"
#include "engine/ObjectRef.h"
#include "engine/Tween.h"

namespace ui
{

/// The hand of a clock that turns a quarter at a time, all the while it is seen.
class DynamicTimer final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Hand", &DynamicTimer::m_arrowDynamic);
        type("QuarterDuration", &DynamicTimer::m_quarterDuration);
        type("QuarterDelay", &DynamicTimer::m_quarterDelay);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override { m_turning.Kill(); }

private:
    engine::ObjectRef<engine::Object> m_arrowDynamic;
    float m_quarterDuration = 0.3f; // seconds
    float m_quarterDelay = 0.7f;
    engine::Tween m_turning;
};

} // namespace ui
