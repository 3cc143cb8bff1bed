#include "localization/fonts/SdfFont.h"

#include "core/ScreenUtils.h"
#include "engine/EnumNames.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace localization
{

std::vector<SdfFontDescription> ReadFontDescriptions(std::string_view json)
{
    const char* size = core::ScreenUtils::IsTablet() ? "tablet" : "phone";
    std::vector<SdfFontDescription> descriptions;
    const auto styles = nlohmann::json::parse(json);
    for (const auto& [name, entry] : styles.items())
    {
        const auto style = engine::EnumFrom<ProjectFontStyle>(name);
        if (!style) throw std::runtime_error(fmt::format("There is no text style {}", name));
        descriptions.push_back(
            {{*style, {}, entry.at(size), entry.value("lineSpace", 0.f), entry.value("charSpace", 0.f)},
                entry.at("list")});
    }
    return descriptions;
}

SdfFontFile MakeFontFile(const std::vector<SdfFontDescription>& descriptions,
    const std::function<engine::FontList(const std::string& assetName)>& find)
{
    SdfFontFile file;
    for (const SdfFontDescription& description : descriptions)
    {
        file.push_back(description.Font);
        file.back().Asset = find(description.AssetName);
    }
    return file;
}

} // namespace localization
