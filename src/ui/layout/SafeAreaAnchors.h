#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Math.h"

namespace ui
{

/// Fills the width of a parent that covers the screen, and in height the safe area.
class SafeAreaAnchors : public engine::Component
{
protected:
    void OnStarted() override;
    /// In pixels from the lower edge of the screen; only its height and where it begins count.
    virtual engine::Rect Area() const;

private:
    void Update();

    engine::Subscription m_orientationChanged;
};

} // namespace ui
