#pragma once

#include "localization/fonts/SdfFont.h"

namespace localization
{

/// The fonts that some languages share.
struct SdfFontFileMeta
{
    /// Codes of language files.
    std::vector<std::string> Languages;
    /// A bundle to be downloaded, which then takes the place of the built-in fonts; empty when these are all.
    std::string KavsLink;
};

struct SdfFontsControllerSettings
{
    std::vector<SdfFontDescription> BuiltIn;
    /// In order of precedence.
    std::vector<SdfFontFileMeta> Fonts;

    /// Null when no set lists the language.
    const SdfFontFileMeta* SelectFontFileMeta(std::string_view languageCode) const;
};

/// From `assets/settings/fonts.json`.
SdfFontsControllerSettings LoadFontSettings();

} // namespace localization
