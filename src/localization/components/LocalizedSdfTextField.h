#pragma once

#include "localization/components/LocalizedSdfComponent.h"

namespace localization
{

/// Shows the text of a key.
class LocalizedSdfTextField : public LocalizedSdfComponent
{
public:
    static void Describe(auto& type)
    {
        LocalizedSdfComponent::Describe(type);
        type("Key", &LocalizedSdfTextField::m_key);
    }

    const std::string& Key() const { return m_key; }
    void SetKey(std::string key);
    /// Of a label under a number: it takes the form that stands with it.
    void SetAmount(std::int64_t amount);

protected:
    void OnLanguageChange() override;

private:
    std::string m_key;
    std::int64_t m_amount = 0;
};

} // namespace localization
