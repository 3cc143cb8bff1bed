#include "ui/layout/UiElementsResolutionDependedObject.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"
#include "engine/canvas/Layout.h"

namespace ui
{

void UiElementsResolutionDependedObject::OnStarted()
{
    const auto* scaler = Owner().FindAbove<engine::CanvasScaler>();
    if (!scaler) return;

    const float share = 1 / core::ScreenUtils::GetScaleForExpandMode(*scaler);
    if (auto* element = Owner().Find<engine::LayoutElement>())
    {
        using enum engine::Axis;
        element->SetMin({element->MinSize(Horizontal), element->MinSize(Vertical) * share});
        element->SetPreferred({element->PreferredSize(Horizontal), element->PreferredSize(Vertical) * share});
    }
    else
        Place().SetSize(engine::Axis::Vertical, Place().Size().Y * share);
}

} // namespace ui

template struct engine::Registered<ui::UiElementsResolutionDependedObject>;
