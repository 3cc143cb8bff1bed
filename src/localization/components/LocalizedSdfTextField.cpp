#include "localization/components/LocalizedSdfTextField.h"

#include "engine/Type.h"
#include "localization/FormFor.h"

namespace localization
{

void LocalizedSdfTextField::SetKey(std::string key)
{
    m_key = std::move(key);
    OnLanguageChange();
}

void LocalizedSdfTextField::SetAmount(std::int64_t amount)
{
    if (std::exchange(m_amount, amount) != amount) OnLanguageChange();
}

void LocalizedSdfTextField::OnLanguageChange()
{
    const auto* localization = FindLocalizationController();
    engine::Text* text = TextField();
    if (!localization || !text) return;

    text->SetText(std::string(FormFor(m_amount, localization->GetValueByKey(m_key))));
    InvokeChanged();
}

} // namespace localization

template struct engine::Registered<localization::LocalizedSdfTextField>;
