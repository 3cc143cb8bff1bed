#include "localization/components/LocalizedSdfComponent.h"

#include "engine/Type.h"

namespace localization
{

/// Services may come later than the first texts.
void LocalizedSdfComponent::Start()
{
    auto* localization = FindLocalizationController();
    if (localization && !m_languageChange)
    {
        const auto update = [this]
        {
            if (TextField()) OnLanguageChange(); // else it is about to go
        };
        m_languageChange = localization->OnLanguageChange.Subscribe(update);
        m_textComponentsUpdate = localization->TextComponentsUpdate.Subscribe(update);
        OnLanguageChange();
    }
    auto* fonts = FindFontsController();
    if (fonts && !m_fontsUpdated)
    {
        m_fontsUpdated = fonts->FontsUpdated.Subscribe([this] { UpdateFonts(); });
        UpdateFonts();
    }
}

void LocalizedSdfComponent::StartAnew()
{
    m_languageChange = {};
    m_textComponentsUpdate = {};
    m_fontsUpdated = {};
    Start();
}

void LocalizedSdfComponent::SetFontStyle(ProjectFontStyle style)
{
    if (m_fontStyle == style) return;

    m_fontStyle = style;
    UpdateFonts();
}

void LocalizedSdfComponent::UpdateFonts()
{
    const auto* fonts = FindFontsController();
    const SdfFont* font = fonts && m_fontStyle ? fonts->GetFont(*m_fontStyle) : nullptr;
    engine::Text* text = TextField();
    if (!font || !text) return;

    text->SetFont(font->Asset);
    if (m_needUpdateFontStyleSettings)
    {
        engine::TextStyle style = text->Style();
        style.Size = style.MaximumSize = font->FontSize;
        style.CharacterSpacing = font->CharSpace;
        style.LineSpacing = font->LineSpace;
        text->SetStyle(style);
    }
    InvokeChanged();
}

} // namespace localization

template struct engine::Registered<localization::LocalizedSdfFont>;
