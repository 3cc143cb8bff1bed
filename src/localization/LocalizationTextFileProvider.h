#pragma once

#include "localization/LocalizationTextFileProviderBase.h"
#include "localization/fonts/SdfFontsControllerSettings.h"

namespace localization
{

/// The game's own texts, in a language that there are fonts for.
class LocalizationTextFileProvider final : public LocalizationTextFileProviderBase
{
public:
    LocalizationTextFileProvider(
        LocalizationFiles files, CultureInfoConfig cultures, SdfFontsControllerSettings fonts)
        : LocalizationTextFileProviderBase(std::move(files)), m_cultures(std::move(cultures)),
          m_fonts(std::move(fonts))
    {
    }

    /// Chooses the first language.
    void Initialize(const std::vector<LocalizationLanguage>& deviceLanguages)
    {
        ParseLanguages(deviceLanguages);
    }

    std::string GetSeparator(SeparatorType type) const override
    {
        return m_cultures.GetSeparator(GetActualCode(), type);
    }

private:
    bool HasFontForCode(const std::optional<std::string>& code) const override;

    const CultureInfoConfig m_cultures;
    const SdfFontsControllerSettings m_fonts;
};

} // namespace localization
