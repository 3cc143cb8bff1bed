#pragma once

#include "core/StaticInstance.h"
#include "localization/LocalizationController.h"
#include "localization/fonts/SdfFontsProvider.h"

namespace localization
{

/// Gives each text style its font.
class SdfFontsControllerBase : public core::StaticInstance<SdfFontsControllerBase>
{
public:
    virtual ~SdfFontsControllerBase() = default;

    engine::Event<SdfFontsControllerBase> FontsUpdated;

    /// Null for a style without a font: the text keeps what it has.
    virtual const SdfFont* GetFont(ProjectFontStyle fontStyle) const = 0;

protected:
    void InvokeFontsUpdated() { FontsUpdated.Raise(); }
};

/// Follows the language of the game.
class SdfFontsController final : public SdfFontsControllerBase
{
public:
    /// Without bundles all fonts are those that came with the program.
    SdfFontsController(
        LocalizationControllerBase& localization, SdfFontsControllerSettings settings, IFontBundles* bundles);

    void Initialize();
    /// The same for a module, whose texts have a language and fonts of their own.
    void InitializeForModule();

    const SdfFont* GetFont(ProjectFontStyle fontStyle) const override;

private:
    void OnLanguageChanged();
    void OnFontUpdated(const SdfFontFileMeta& meta);
    void TakeFonts();

    LocalizationControllerBase& m_localization;
    SdfFontsProvider m_fontsProvider;
    std::optional<const SdfFontFileMeta*> m_currentMeta;
    SdfFontFile m_currentFontFile;
    engine::Subscription m_languageChanged;
    engine::Subscription m_fontUpdated;
};

} // namespace localization
