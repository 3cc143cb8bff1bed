#pragma once

#include "core/StaticInstance.h"
#include "engine/EnumNames.h"
#include "engine/Event.h"
#include "localization/AdditionalProvidersManager.h"
#include "localization/CultureNumberFormatter.h"

namespace localization
{

/// Whom to ask for a text that modules lack.
enum class Fallback
{
    None,
    MainTexts,
};

/// Gives texts by their keys, in one language at a time.
class LocalizationControllerBase : public core::StaticInstance<LocalizationControllerBase>
{
public:
    using AdditionalProvider = AdditionalProvidersManager::Provider;

    explicit LocalizationControllerBase(std::unique_ptr<LocalizationTextFileProviderBase> provider)
        : m_provider(std::move(provider)), m_numberFormatter(*m_provider)
    {
    }
    virtual ~LocalizationControllerBase() = default;

    engine::Event<LocalizationControllerBase> OnLanguageChange;
    engine::Event<LocalizationControllerBase> TextComponentsUpdate;

    /// Once, when its provider has chosen a language.
    virtual void Initialize();

    /// Empty where nobody has the key. A text of the game goes before those of modules, even an empty one.
    std::string GetValueByKey(std::string_view key) const;
    /// One of the texts that modules registered under `type`.
    std::string GetValueByKey(std::string_view key, std::string_view type, Fallback fallback) const;
    /// Keys that are members of an enumeration.
    template <class E, class... Rest>
        requires std::is_enum_v<E>
    std::string GetValueByKey(E key, const Rest&... rest) const
    {
        return GetValueByKey(engine::NameOf(key), rest...);
    }

    const LocalizationTextFileProviderBase& Provider() const { return *m_provider; }
    const CultureNumberFormatter& NumberFormatter() const { return m_numberFormatter; }
    const std::string& GetActual() const { return m_provider->GetActualCode(); }
    const std::string& GetDefault() const { return m_provider->GetDefaultCode(); }
    bool IsArabic() const { return m_provider->IsArabic(); }
    bool UseHindu() const { return m_provider->UseHindu(); }
    /// Where no file has the language, the default one is taken.
    void SetLanguage(const std::string& languageCode);
    /// Texts on the screen ask for their keys again: a module has brought or changed some.
    void UpdateTextComponents() { TextComponentsUpdate.Raise(); }

    /// Whether a file lists this very code.
    bool IsExist(std::string_view code) const;
    /// What the files list, one after the other; "unique" the first entry of each.
    std::vector<std::string> GetLanguagesList() const;
    std::vector<std::string> GetLanguagesListUnique() const;
    std::vector<LocalizationLanguage> GetLanguages() const;
    std::vector<LocalizationLanguage> GetLanguagesUnique() const;
    /// The names of the files, and that of the current one.
    std::vector<std::string> GetAllFileCodes() const;
    const std::string& GetActualFileCode() const { return m_provider->GetActualFileCode(); }

    /// The provider has chosen its language before. False when it has no files, lacks a name, or when there
    /// is one of its name.
    bool TryAddAdditionalProvider(AdditionalProvider provider);
    bool TryRemoveProvider(std::string_view type) { return m_additional.TryRemoveProvider(type); }
    bool TryRemoveProvider(std::string_view type, std::string_view name)
    {
        return m_additional.TryRemoveProvider(type, name);
    }
    bool HasProvider(std::string_view type) const { return m_additional.HasProvider(type); }
    bool HasProvider(std::string_view type, std::string_view name) const
    {
        return m_additional.HasProvider(type, name);
    }

protected:
    virtual void LanguageChanged() { OnLanguageChange.Raise(); }

private:
    std::string GetMainValue(std::string_view key) const;

    std::unique_ptr<LocalizationTextFileProviderBase> m_provider;
    AdditionalProvidersManager m_additional;
    CultureNumberFormatter m_numberFormatter;
    bool m_isInitialized = false;
};

/// That of the game: all texts on the screen are in its language.
class LocalizationController final : public LocalizationControllerBase
{
public:
    using LocalizationControllerBase::LocalizationControllerBase;

    void Initialize() override;

private:
    void LanguageChanged() override;
};

} // namespace localization
