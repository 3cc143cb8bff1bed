#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Math.h"

namespace engine
{

/// Gives its object the size of the whole screen, in units so large that a reference size just fits in. A
/// change is there at once.
class CanvasScaler final : public Component
{
public:
    static void Describe(auto& type) { type("ReferenceSize", &CanvasScaler::m_referenceSize); }

    /// Turned as the device is held; none means the device's own.
    Vector2 ReferenceSize() const { return m_referenceSize; }
    void SetReferenceSize(Vector2 size);
    /// Pixels of the screen for each canvas unit.
    float ScaleFactor() const { return m_scaleFactor; }

protected:
    void OnCreated() override;

private:
    void Update();

    Vector2 m_referenceSize;
    float m_scaleFactor = 1;
    Subscription m_screenChanged;
};

} // namespace engine
