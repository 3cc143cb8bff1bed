#include "localization/fonts/SdfFontsControllerSettings.h"

#include "engine/Assets.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace localization
{

const SdfFontFileMeta* SdfFontsControllerSettings::SelectFontFileMeta(std::string_view languageCode) const
{
    const auto found = std::ranges::find_if(Fonts, [&](const SdfFontFileMeta& set)
        { return std::ranges::find(set.Languages, languageCode) != set.Languages.end(); });
    return found == Fonts.end() ? nullptr : &*found;
}

SdfFontsControllerSettings LoadFontSettings()
{
    const auto settings = nlohmann::json::parse(engine::ReadAsset("settings/fonts.json"));
    SdfFontsControllerSettings read{ReadFontDescriptions(settings.at("styles").dump()), {}};
    for (const auto& set : settings.at("sets"))
        read.Fonts.push_back({set.at("languages"), set.value("kavsLink", "")});
    return read;
}

} // namespace localization
