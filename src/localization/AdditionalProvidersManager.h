#pragma once

#include "localization/AdditionalLocalizationTextFileProvider.h"

#include <memory>

namespace localization
{

/// The texts of all modules. Among equal priorities the one that came first is asked first.
class AdditionalProvidersManager
{
public:
    using Provider = std::shared_ptr<AdditionalLocalizationTextFileProvider>;

    /// False when it lacks a name, or when the type has one of this name already.
    bool AddProvider(Provider provider);
    bool TryRemoveProvider(std::string_view type);
    bool TryRemoveProvider(std::string_view type, std::string_view name);
    /// Also when all of the type were removed one by one.
    bool HasProvider(std::string_view type) const { return m_types.contains(type); }
    bool HasProvider(std::string_view type, std::string_view name) const;

    void SetLanguageCode(const std::string& languageCode);

    /// Null where nobody has the key.
    const std::string* TryGetValueByKey(std::string_view key) const;
    const std::string* TryGetValueByKey(std::string_view key, std::string_view type) const;

private:
    using List = std::vector<Provider>;

    std::map<std::string, List, std::less<>> m_types;
    List m_providers; ///< the highest priority first
};

} // namespace localization
