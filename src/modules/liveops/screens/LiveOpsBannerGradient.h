#pragma once

#include "engine/canvas/Image.h"
#include "themes/components/ThemedComponent.h"
#include "ui/controls/UIGradient.h"

namespace modules::liveops
{

/// The ground of a banner without a picture: one colour of the event's theme, or two where there isn't that
/// one.
class LiveOpsBannerGradient final : public themes::ThemedComponent
{
public:
    static void Describe(auto& type)
    {
        type("Image", &LiveOpsBannerGradient::m_image);
        type("Gradient", &LiveOpsBannerGradient::m_gradient);
    }

protected:
    void OnApply() override;

private:
    engine::ObjectRef<engine::Image> m_image;
    engine::ObjectRef<ui::UIGradient> m_gradient;
};

} // namespace modules::liveops
