#include "localization/AdditionalProvidersManager.h"

#include <algorithm>

namespace localization
{

namespace
{

const std::string* FindText(
    const std::vector<AdditionalProvidersManager::Provider>& providers, std::string_view key)
{
    for (const auto& provider : providers)
        if (const std::string* text = provider->TryGetValue(key)) return text;
    return nullptr;
}

} // namespace

bool AdditionalProvidersManager::AddProvider(Provider provider)
{
    const std::string& type = provider->ProviderName();
    const std::string& name = provider->InternalName();
    if (type.empty() || name.empty() || HasProvider(type, name)) return false;

    m_types[type].push_back(provider);
    const auto place = std::ranges::upper_bound(m_providers, provider->ProviderPriority(), std::greater(),
        &AdditionalLocalizationTextFileProvider::ProviderPriority);
    m_providers.insert(place, std::move(provider));
    return true;
}

bool AdditionalProvidersManager::TryRemoveProvider(std::string_view type)
{
    const auto found = m_types.find(type);
    if (found == m_types.end()) return false;

    std::erase_if(m_providers, [&](const Provider& provider) { return provider->ProviderName() == type; });
    m_types.erase(found);
    return true;
}

bool AdditionalProvidersManager::TryRemoveProvider(std::string_view type, std::string_view name)
{
    if (!HasProvider(type, name)) return false;

    const auto isMeant = [&](const Provider& provider)
    { return provider->ProviderName() == type && provider->InternalName() == name; };
    std::erase_if(m_types.find(type)->second, isMeant);
    std::erase_if(m_providers, isMeant);
    return true;
}

bool AdditionalProvidersManager::HasProvider(std::string_view type, std::string_view name) const
{
    const auto found = m_types.find(type);
    return found != m_types.end() &&
           std::ranges::find(found->second, name, &AdditionalLocalizationTextFileProvider::InternalName) !=
               found->second.end();
}

void AdditionalProvidersManager::SetLanguageCode(const std::string& languageCode)
{
    for (const Provider& provider : m_providers)
        provider->SetActualLocalization(languageCode);
}

const std::string* AdditionalProvidersManager::TryGetValueByKey(std::string_view key) const
{
    return FindText(m_providers, key);
}

const std::string* AdditionalProvidersManager::TryGetValueByKey(
    std::string_view key, std::string_view type) const
{
    const auto found = m_types.find(type);
    return found == m_types.end() ? nullptr : FindText(found->second, key);
}

} // namespace localization
