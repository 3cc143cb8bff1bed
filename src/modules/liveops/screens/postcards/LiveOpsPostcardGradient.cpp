#include "modules/liveops/screens/postcards/LiveOpsPostcardGradient.h"

#include "engine/Type.h"
#include "themes/ThemeManager.h"

namespace modules::liveops
{

void LiveOpsPostcardGradient::OnApply()
{
    using themes::ThemeManager;

    const bool isSolid = ThemeManager::GetStateStatic("lo_in_postcard_bg_solid").value_or(false);
    const auto picture = isSolid ? ThemeManager::GetSpriteStatic("lo_postcard_bg") : std::nullopt;
    m_image->SetSprite(picture ? picture->Value : engine::Sprite());
    m_gradient->SetEnabled(!isSolid);

    const auto top = ThemeManager::GetColorStatic("lo_in_gradient_top");
    const auto bottom = ThemeManager::GetColorStatic("lo_in_gradient_bottom");
    if (!top || !bottom) return;
    m_gradient->Color1 = *top;
    m_gradient->Color2 = *bottom;
    m_gradient->ManualUpdate();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsPostcardGradient>;
