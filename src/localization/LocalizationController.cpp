#include "localization/LocalizationController.h"

#include "core/ArabicSupport.h"
#include "engine/canvas/TextLanguage.h"

namespace localization
{

void LocalizationControllerBase::Initialize()
{
    if (!std::exchange(m_isInitialized, true)) LanguageChanged();
}

std::string LocalizationControllerBase::GetMainValue(std::string_view key) const
{
    const std::string* text = m_provider->TryGetValue(key);
    return text ? *text : std::string();
}

std::string LocalizationControllerBase::GetValueByKey(std::string_view key) const
{
    const std::string* text = m_provider->TryGetValue(key);
    if (!text) text = m_additional.TryGetValueByKey(key);
    return text ? *text : std::string();
}

std::string LocalizationControllerBase::GetValueByKey(
    std::string_view key, std::string_view type, Fallback fallback) const
{
    if (const std::string* text = m_additional.TryGetValueByKey(key, type)) return *text;
    return fallback == Fallback::MainTexts ? GetMainValue(key) : std::string();
}

void LocalizationControllerBase::SetLanguage(const std::string& languageCode)
{
    if (languageCode.empty() || languageCode == GetActual()) return;

    m_provider->SetActualLocalization(languageCode);
    m_additional.SetLanguageCode(languageCode);
    LanguageChanged();
}

bool LocalizationControllerBase::TryAddAdditionalProvider(AdditionalProvider provider)
{
    return provider && !provider->Files().empty() && m_additional.AddProvider(std::move(provider));
}

void LocalizationController::Initialize()
{
    BecomeInstance();
    LocalizationControllerBase::Initialize();
}

void LocalizationController::LanguageChanged()
{
    engine::TextLanguage::Preparation preparation;
    if (IsArabic())
        preparation = [style = core::ArabicStyle{.UseHinduNumbers = UseHindu()}](std::string_view text)
        { return core::ArabicSupport::Fix(text, style); };
    engine::Host::Current().State<engine::TextLanguage>().Set(
        Provider().GetActualLanguage(), std::move(preparation));
    LocalizationControllerBase::LanguageChanged();
}

} // namespace localization
