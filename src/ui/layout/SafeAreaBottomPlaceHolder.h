#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

namespace ui
{

/// Fills its parent's width from the lower edge of the screen up to the safe area.
class SafeAreaBottomPlaceHolder final : public engine::Component
{
protected:
    void OnStarted() override;

private:
    void UpdateSafeArea();

    engine::Subscription m_orientationChanged;
};

} // namespace ui
