#pragma once

#include "engine/canvas/Image.h"
#include "themes/components/ThemedComponent.h"
#include "ui/controls/UIGradient.h"

namespace modules::liveops
{

/// The ground of the screen: two colours of the event, or one picture where its theme wants that.
class LiveOpsPostcardGradient final : public themes::ThemedComponent
{
public:
    static void Describe(auto& type)
    {
        type("Image", &LiveOpsPostcardGradient::m_image);
        type("Gradient", &LiveOpsPostcardGradient::m_gradient);
    }

protected:
    void OnApply() override;

private:
    engine::ObjectRef<engine::Image> m_image;
    engine::ObjectRef<ui::UIGradient> m_gradient;
};

} // namespace modules::liveops
