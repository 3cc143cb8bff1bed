#pragma once

#include "localization/CultureInfoConfig.h"
#include "localization/LocalizationFile.h"

namespace localization
{

/// Chooses among language files, and knows the texts of the chosen one.
class LocalizationTextFileProviderBase
{
public:
    explicit LocalizationTextFileProviderBase(LocalizationFiles files) : m_files(std::move(files)) {}
    virtual ~LocalizationTextFileProviderBase() = default;
    LocalizationTextFileProviderBase(const LocalizationTextFileProviderBase&) = delete;
    LocalizationTextFileProviderBase& operator=(const LocalizationTextFileProviderBase&) = delete;

    /// Null where no file has the key. An empty text is a text.
    const std::string* TryGetValue(std::string_view key) const;

    /// The codes are empty as long as no language is chosen.
    const std::string& GetActualCode() const;
    /// Without country and script: "pt".
    std::string GetActualLanguage() const;
    /// The name of its file.
    const std::string& GetActualFileCode() const;
    const std::string& GetDefaultCode() const;
    bool IsArabic() const { return m_actual && m_actual->IsArabic; }
    bool UseHindu() const { return m_files.UseHindu; }
    bool UseHijriCalendar() const { return m_files.UseHijriCalendar; }

    const std::vector<LocalizationFile>& Files() const { return m_files.Files; }
    /// Of the current language; empty where it writes numbers as English does.
    virtual std::string GetSeparator(SeparatorType) const { return {}; }

    /// Whatever form the code has. Where no file serves it, the default language is chosen.
    void SetActualLocalization(std::string_view code);

protected:
    /// The first language that can be shown; else the default one.
    void ParseLanguages(const std::vector<LocalizationLanguage>& languages);
    void ParseLanguageCodes(const std::vector<std::string>& codes);

    /// Whether the letters of a language can be shown. None: no file has such a code.
    virtual bool HasFontForCode(const std::optional<std::string>&) const { return true; }

private:
    const LocalizationFile* FindDefault() const;
    std::optional<std::string> FixCode(std::string_view code) const;
    bool TrySetLanguages(const std::vector<LocalizationLanguage>& languages);
    bool TrySetCode(std::string_view code);
    bool TrySetLanguage(const LocalizationFile& file);

    const LocalizationFiles m_files;
    const LocalizationFile* m_actual = nullptr;
    LocalizationTable m_table;
};

/// The file that serves a language best: the same one before the same script, the same country, a file for
/// the language as a whole, and any other of that language. Among equals the last file wins. Null when none
/// has the language.
const LocalizationFile* SelectPreferredFile(
    const LocalizationLanguage& language, const std::vector<LocalizationFile>& files);

} // namespace localization
