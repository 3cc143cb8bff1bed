#include "localization/components/LocalizedSdfTextField.h"

#include "engine/Type.h"

namespace localization
{

void LocalizedSdfTextField::SetKey(std::string key)
{
    m_key = std::move(key);
    OnLanguageChange();
}

void LocalizedSdfTextField::OnLanguageChange()
{
    const auto* localization = FindLocalizationController();
    engine::Text* text = TextField();
    if (!localization || !text) return;

    text->SetText(localization->GetValueByKey(m_key));
    InvokeChanged();
}

} // namespace localization

template struct engine::Registered<localization::LocalizedSdfTextField>;
