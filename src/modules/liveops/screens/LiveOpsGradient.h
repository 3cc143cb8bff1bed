#pragma once

#include "engine/canvas/Image.h"
#include "themes/components/ThemedComponent.h"
#include "ui/controls/UIGradient.h"

namespace modules::liveops
{

/// A ground in two colours of the event. Those who derive from it say where its theme wants something else.
class LiveOpsGradient : public themes::ThemedComponent
{
public:
    static void Describe(auto& type)
    {
        type("Image", &LiveOpsGradient::m_image);
        type("Gradient", &LiveOpsGradient::m_gradient);
    }

protected:
    /// False when the event has no such colours.
    bool TakeEventColours();

    engine::ObjectRef<engine::Image> m_image;
    engine::ObjectRef<ui::UIGradient> m_gradient;
};

} // namespace modules::liveops
