#pragma once

#include "engine/Component.h"

namespace ui
{

/// Keeps the height that its template gives, in the canvas's reference units, as high on screen as it was,
/// whatever the canvas is scaled by. A layout element's heights are treated the same.
class UiElementsResolutionDependedObject final : public engine::Component
{
protected:
    void OnStarted() override;
};

} // namespace ui
