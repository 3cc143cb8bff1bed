#include "modules/liveops/screens/LiveOpsBannerGradient.h"

#include "engine/Type.h"
#include "themes/ThemeManager.h"

namespace modules::liveops
{

void LiveOpsBannerGradient::OnApply()
{
    using themes::ThemeManager;
    constexpr const char* SolidColour = "lo_in_banner_solid_color";

    const bool isSolid = ThemeManager::GetStateStatic(SolidColour).value_or(false);
    const auto top = ThemeManager::GetColorStatic("lo_in_gradient_top");
    const auto bottom = ThemeManager::GetColorStatic("lo_in_gradient_bottom");
    const bool hasPicture = ThemeManager::GetSpriteStatic("lo_banner").has_value();
    m_gradient->SetEnabled(!hasPicture && !isSolid && top && bottom);
    if (hasPicture) return;

    m_image->SetSprite({});
    if (const auto solid = isSolid ? ThemeManager::GetColorStatic(SolidColour) : std::nullopt)
        m_image->SetColour(*solid);
    if (!top || !bottom) return;

    m_gradient->Color1 = *top;
    m_gradient->Color2 = *bottom;
    m_gradient->ManualUpdate();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsBannerGradient>;
