#pragma once

#include "localization/components/LocalizedSdfTextField.h"
#include "localization/fonts/KavsFontBundles.h"
#include "modules/rateus/RateUsData.h"

namespace modules::rateus
{

/// The module has texts and fonts of its own, which the maker can change at any time. Those of the game are
/// shown until both have come, and where there are no texts in the player's language.
class RateUsTexts
{
public:
    RateUsTexts(net::ResourcesProvider& resources, RateUsDataWrapper& record);

    /// Before a window opens.
    void Select();
    // Of what was selected; null before the game has any.
    localization::LocalizationControllerBase* Localization() const;
    localization::SdfFontsControllerBase* Fonts() const;
    bool IsArabic() const { return Localization() && Localization()->IsArabic(); }

    /// It goes before that of the game; empty for none.
    void SetPreferredLanguage(const std::string& code);

private:
    void Take(const platform::Bytes& bundle);
    /// False when the module lacks it.
    bool SelectLanguage();

    net::ResourcesProvider& m_resources;
    RateUsDataWrapper& m_record;
    localization::KavsFontBundles m_fontBundles;
    std::unique_ptr<localization::LocalizationControllerBase> m_localization;
    std::unique_ptr<localization::SdfFontsController> m_fonts;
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
