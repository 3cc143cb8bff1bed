#include "localization/LanguageDetector.h"

#include "engine/Strings.h"

namespace localization
{

std::vector<LocalizationLanguage> LanguageDetector::GetLanguages() const
{
    std::vector<LocalizationLanguage> languages;
    for (const native_bridge::Language& language : m_utils.GetDevicePreferredLanguages())
        languages.push_back({engine::ToLowerCase(language.Code), engine::ToLowerCase(language.Country),
            engine::ToLowerCase(language.Script)});
    return languages;
}

std::vector<std::string> LanguageDetector::GetLocalizationCodes() const
{
    std::vector<std::string> codes;
    for (const native_bridge::Language& language : m_utils.GetDevicePreferredLanguages())
    {
        for (const std::string& part : {language.Script, language.Country})
            if (!part.empty()) codes.push_back(language.Code + '_' + part);
        codes.push_back(language.Code);
    }
    return codes;
}

} // namespace localization
