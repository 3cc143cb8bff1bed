#pragma once

#include "localization/components/LocalizedSdfTextField.h"
#include "localization/fonts/KavsFontBundles.h"
#include "modules/rateus/RateUsData.h"
#include "native_bridge/IVellUtils.h"

namespace modules::rateus
{

/// The module may have texts and fonts of its own, which the maker can change at any time. They are shown
/// only when there are texts in the player's language and fonts for it; else those of the game are.
class RateUsTexts
{
public:
    RateUsTexts(
        net::ResourcesProvider& resources, const native_bridge::IVellUtils& utils, RateUsDataWrapper& record);

    /// Before a window opens.
    void Select();
    // Of what was selected; null before the game has any.
    localization::LocalizationControllerBase* Localization() const;
    localization::SdfFontsControllerBase* Fonts() const;
    bool IsArabic() const { return Localization() && Localization()->IsArabic(); }

    /// It goes before the languages of the device; empty for none.
    void SetPreferredLanguage(const std::string& code);

private:
    void Take(const platform::Bytes& bundle);
    void SelectLanguage();

    net::ResourcesProvider& m_resources;
    const native_bridge::IVellUtils& m_utils;
    RateUsDataWrapper& m_record;
    localization::KavsFontBundles m_fontBundles;
    std::unique_ptr<localization::LocalizationControllerBase> m_localization;
    std::unique_ptr<localization::SdfFontsController> m_fonts;
    bool m_hasLanguage = false;
    bool m_isOwn = false;
};

/// Shows the text of a key as selected when its window opened.
class RateUsLocalizedSdfTextField final : public localization::LocalizedSdfTextField
{
protected:
    void OnEnabled() override { StartAnew(); }
    localization::LocalizationControllerBase* FindLocalizationController() const override;
    localization::SdfFontsControllerBase* FindFontsController() const override;
};

} // namespace modules::rateus
