#include "localization/CultureInfoConfig.h"

#include "engine/Assets.h"
#include "engine/EnumNames.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace localization
{

std::string CultureInfoConfig::GetSeparator(const std::string& languageCode, SeparatorType type) const
{
    for (const CultureInfoData& culture : CulturesInfo)
    {
        if (std::ranges::find(culture.LanguageCodes, languageCode) == culture.LanguageCodes.end()) continue;
        if (const auto found = culture.Separators.find(type); found != culture.Separators.end())
            return found->second;
    }
    return {};
}

CultureInfoConfig LoadCultures()
{
    CultureInfoConfig config;
    for (const auto& entry : nlohmann::json::parse(engine::ReadAsset("settings/cultures.json")))
    {
        CultureInfoData& culture = config.CulturesInfo.emplace_back();
        culture.LanguageCodes = entry.at("languages").get<std::vector<std::string>>();
        for (const auto& [name, separator] : entry.at("separators").items())
            culture.Separators[engine::EnumFrom<SeparatorType>(name).value()] = separator;
    }
    return config;
}

} // namespace localization
