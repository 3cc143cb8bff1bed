#include "modules/liveops/screens/LiveOpsBannerGradient.h"

#include "engine/Type.h"
#include "themes/ThemeManager.h"

namespace modules::liveops
{

void LiveOpsBannerGradient::OnApply()
{
    using themes::ThemeManager;
    constexpr const char* SolidColour = "lo_in_banner_solid_color";

    const bool hasPicture = ThemeManager::GetSpriteStatic("lo_banner").has_value();
    const bool isSolid = ThemeManager::GetStateStatic(SolidColour).value_or(false);
    m_gradient->SetEnabled(TakeEventColours() && !hasPicture && !isSolid);
    if (hasPicture) return;

    m_image->SetSprite({});
    if (const auto solid = isSolid ? ThemeManager::GetColorStatic(SolidColour) : std::nullopt)
        m_image->SetColour(*solid);
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsBannerGradient>;
