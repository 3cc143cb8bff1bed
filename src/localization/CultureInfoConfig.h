#pragma once

#include <map>
#include <string>
#include <vector>

namespace localization
{

enum class SeparatorType
{
    NumberGroupSeparator,
    NumberDecimalSeparator,
};

/// How some languages write numbers.
struct CultureInfoData
{
    /// Those of the language files.
    std::vector<std::string> LanguageCodes;
    std::map<SeparatorType, std::string> Separators;
};

struct CultureInfoConfig
{
    std::vector<CultureInfoData> CulturesInfo;

    /// The first entry for the language that has one decides; empty when none has.
    std::string GetSeparator(const std::string& languageCode, SeparatorType type) const;
};

/// From `assets/settings/cultures.json`.
CultureInfoConfig LoadCultures();

} // namespace localization
