#pragma once

#include "engine/text/FontList.h"
#include "localization/fonts/ProjectFontStyle.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace localization
{

/// What texts of one style are written with. Spacings are shares of the letters' size.
struct SdfFont
{
    ProjectFontStyle Style = ProjectFontStyle::BodyDefault;
    engine::FontList Asset;
    float FontSize = 0;
    float LineSpace = 0;
    float CharSpace = 0;
};

/// The fonts of a language.
using SdfFontFile = std::vector<SdfFont>;

/// A font without its faces.
struct SdfFontDescription
{
    SdfFont Font;
    std::string AssetName;
};

/// From `{"BodyBold": {"list": "Bold", "phone": 17, "tablet": 19, "lineSpace": 0, "charSpace": 0}}`, as large
/// as this device shows them. Throws when anything is wrong with it.
std::vector<SdfFontDescription> ReadFontDescriptions(std::string_view json);

SdfFontFile MakeFontFile(const std::vector<SdfFontDescription>& descriptions,
    const std::function<engine::FontList(const std::string& assetName)>& find);

} // namespace localization
