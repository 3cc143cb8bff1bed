#include "modules/liveops/screens/LiveOpsBannerGradient.h"

#include "engine/Type.h"
#include "modules/liveops/LiveOpsThemeProvider.h"

namespace modules::liveops
{

void LiveOpsBannerGradient::OnApply()
{
    using themes::ThemeManager;
    constexpr const char* SolidColour = "lo_in_banner_solid_color";

    const bool isSolid = ThemeManager::GetStateStatic(SolidColour).value_or(false);
    const auto colours = TryGetEventGradientColor();
    const bool hasPicture = ThemeManager::GetSpriteStatic("lo_banner").has_value();
    m_gradient->SetEnabled(!hasPicture && !isSolid && colours);
    if (hasPicture) return;

    m_image->SetSprite({});
    if (const auto solid = isSolid ? ThemeManager::GetColorStatic(SolidColour) : std::nullopt)
        m_image->SetColour(*solid);
    if (!colours) return;

    std::tie(m_gradient->Color1, m_gradient->Color2) = *colours;
    m_gradient->ManualUpdate();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsBannerGradient>;
