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
    TakeEventColours();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsPostcardGradient>;
