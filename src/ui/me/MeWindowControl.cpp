#include "ui/me/MeWindowControl.h"

#include "core/ScreenUtils.h"
#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"

namespace ui
{

void MeWindowControl::Initialize(const MeWindowElementSettings& settings)
{
    m_icon->Owner().SetActive(!settings.Icon.empty());
    if (!settings.Icon.empty()) m_icon->SetSprite(engine::FindSprite(settings.Icon));
    m_iconBack->Owner().SetActive(settings.IconBackColour.has_value());
    if (settings.IconBackColour) m_iconBack->SetColour(*settings.IconBackColour);
    m_title->SetKey(settings.LocalizationKeyTitle);
    if (m_subtitle)
    {
        m_subtitle->Owner().SetActive(!settings.LocalizationKeySubtitle.empty());
        m_subtitle->SetKey(settings.LocalizationKeySubtitle);
    }
    m_chevron->SetActive(!core::ScreenUtils::IsTablet());
    SetSelected(false);
}

} // namespace ui

template struct engine::Registered<ui::MeWindowControl>;
