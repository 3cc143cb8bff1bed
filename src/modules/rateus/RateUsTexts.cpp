#include "modules/rateus/RateUsTexts.h"

#include "core/bundles/ContentBundle.h"
#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "localization/LanguageDetector.h"
#include "localization/LocalizationTextFileProviderBase.h"
#include "modules/rateus/RateUsController.h"

namespace modules::rateus
{

using namespace localization;

namespace
{

constexpr const char* TextsResource = "rate_us_loc";

SdfFontsControllerSettings RateUsFontSettings()
{
    SdfFontsControllerSettings settings = LoadFontSettings();
    settings.Fonts = {{{"en", "de", "ptbr"}, "u6_rate_us_fonts"}};
    return settings;
}

struct RateUsTextFileProvider final : LocalizationTextFileProviderBase
{
    using LocalizationTextFileProviderBase::LocalizationTextFileProviderBase;

    std::string GetSeparator(SeparatorType type) const override
    {
        return Cultures.GetSeparator(GetActualCode(), type);
    }

    const CultureInfoConfig Cultures = LoadCultures();
};

} // namespace

RateUsTexts::RateUsTexts(
    net::ResourcesProvider& resources, const native_bridge::IVellUtils& utils, RateUsDataWrapper& record)
    : m_resources(resources), m_utils(utils), m_record(record),
      m_fontBundles(resources, [](const std::string& id, bool hasCome)
          { RateUsAnalytics::SendResourceFailed("font", id, hasCome); })
{
    const auto take = [this](const platform::Bytes& bundle) { Take(bundle); };
    resources.GetResourceAsBytesArray(
        TextsResource, take,
        [] { RateUsAnalytics::SendResourceFailed("localization", TextsResource, false); }, take);
}

void RateUsTexts::Take(const platform::Bytes& bytes)
{
    const auto bundle = core::ContentBundle::OpenBytes(bytes);
    auto files = bundle ? LoadLanguages(*bundle, "RateUsLocalizationConfig") : std::nullopt;
    if (!files)
    {
        m_resources.InvalidateResource(TextsResource);
        return RateUsAnalytics::SendResourceFailed("localization", TextsResource, true);
    }
    m_fonts.reset();
    m_localization = std::make_unique<LocalizationControllerBase>(
        std::make_unique<RateUsTextFileProvider>(std::move(*files)));
    SelectLanguage();
    m_fonts = std::make_unique<SdfFontsController>(*m_localization, RateUsFontSettings(), &m_fontBundles);
    m_fonts->InitializeForModule();
}

void RateUsTexts::SelectLanguage()
{
    m_hasLanguage = false;
    const auto& files = m_localization->Provider().Files();
    const std::string& preferred = m_record.Data().PreferredLanguageCode;
    const auto wanted = std::ranges::find_if(
        files, [&](const LocalizationFile& file) { return !preferred.empty() && file.HasCode(preferred); });
    const LocalizationFile* file = wanted == files.end() ? nullptr : &*wanted;
    // A language that the player wants less than the game's own is no gain.
    const auto* game = LocalizationControllerBase::Instance();
    for (const LocalizationLanguage& language : LanguageDetector(m_utils).GetLanguages())
    {
        if (file) break;
        file = SelectPreferredFile(language, files);
        if (!file && game && SelectPreferredFile(language, game->Provider().Files())) break;
    }
    if (!file) return;

    m_hasLanguage = true;
    m_localization->SetLanguage(file->LanguageCode());
}

void RateUsTexts::SetPreferredLanguage(const std::string& code)
{
    m_record.Data().PreferredLanguageCode = code;
    m_record.Write();
    if (m_localization) SelectLanguage();
}

void RateUsTexts::Select()
{
    static const SdfFontsControllerSettings settings = RateUsFontSettings();
    const SdfFontFileMeta* fonts =
        m_localization ? settings.SelectFontFileMeta(m_localization->GetActual()) : nullptr;
    m_isOwn = m_hasLanguage && fonts && m_fontBundles.IsResourceCached(fonts->KavsLink);
}

LocalizationControllerBase* RateUsTexts::Localization() const
{
    return m_isOwn ? m_localization.get() : LocalizationControllerBase::Instance();
}

SdfFontsControllerBase* RateUsTexts::Fonts() const
{
    return m_isOwn ? m_fonts.get() : SdfFontsControllerBase::Instance();
}

LocalizationControllerBase* RateUsLocalizedSdfTextField::FindLocalizationController() const
{
    const auto* rateUs = core::ProjectContext::TryGetInstance<RateUsController>();
    return rateUs ? rateUs->Texts.Localization() : LocalizedSdfTextField::FindLocalizationController();
}

SdfFontsControllerBase* RateUsLocalizedSdfTextField::FindFontsController() const
{
    const auto* rateUs = core::ProjectContext::TryGetInstance<RateUsController>();
    return rateUs ? rateUs->Texts.Fonts() : LocalizedSdfTextField::FindFontsController();
}

} // namespace modules::rateus

template struct engine::Registered<modules::rateus::RateUsLocalizedSdfTextField>;
