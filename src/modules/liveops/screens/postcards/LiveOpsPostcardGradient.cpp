#include "modules/liveops/screens/postcards/LiveOpsPostcardGradient.h"

#include "engine/Type.h"
#include "modules/liveops/LiveOpsThemeProvider.h"

namespace modules::liveops
{

void LiveOpsPostcardGradient::OnApply()
{
    using themes::ThemeManager;

    const bool isSolid = ThemeManager::GetStateStatic("lo_in_postcard_bg_solid").value_or(false);
    const auto picture = isSolid ? ThemeManager::GetSpriteStatic("lo_postcard_bg") : std::nullopt;
    m_image->SetSprite(picture ? picture->Value : engine::Sprite());
    m_gradient->SetEnabled(!isSolid);

    const auto colours = TryGetEventGradientColor();
    if (!colours) return;

    std::tie(m_gradient->Color1, m_gradient->Color2) = *colours;
    m_gradient->ManualUpdate();
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::LiveOpsPostcardGradient>;
