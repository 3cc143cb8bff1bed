#include "modules/rateus/RateUsTexts.h"

#include "core/bundles/ContentBundle.h"
#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "localization/LocalizationTextFileProviderBase.h"
#include "modules/rateus/RateUsController.h"

namespace modules::rateus
{

using namespace localization;

namespace
{

constexpr const char* TextsResource = "rate_us_loc";
constexpr const char* FontsResource = "u6_rate_us_fonts";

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

RateUsTexts::RateUsTexts(net::ResourcesProvider& resources, RateUsDataWrapper& record)
    : m_resources(resources), m_record(record),
      m_fontBundles(resources,
          [](const std::string& source, bool hasCome) { RateUsAnalytics::SendFontFailed(source, hasCome); })
{
    const auto take = [this](const platform::Bytes& bundle) { Take(bundle); };
    resources.GetResourceAsBytesArray(
        TextsResource, take, [] { RateUsAnalytics::SendLocalizationFailed(TextsResource, false); }, take);
}

void RateUsTexts::Take(const platform::Bytes& bytes)
{
    const auto bundle = core::ContentBundle::OpenBytes(bytes);
    auto files = bundle ? LoadLanguages(*bundle, "RateUsLocalizationConfig") : std::nullopt;
    if (!files)
    {
        m_resources.InvalidateResource(TextsResource);
        return RateUsAnalytics::SendLocalizationFailed(TextsResource, true);
    }
    m_fonts.reset();
    m_localization = std::make_unique<LocalizationControllerBase>(
        std::make_unique<RateUsTextFileProvider>(std::move(*files)));
    SelectLanguage();
    SdfFontsControllerSettings settings = LoadFontSettings();
    settings.Fonts = {{m_localization->GetLanguagesList(), FontsResource}};
    m_fonts = std::make_unique<SdfFontsController>(*m_localization, std::move(settings), &m_fontBundles);
    m_fonts->InitializeForModule();
}

bool RateUsTexts::SelectLanguage()
{
    const auto* game = LocalizationControllerBase::Instance();
    for (const std::string& code :
        {m_record.Data().PreferredLanguageCode, game ? game->GetActual() : std::string()})
    {
        if (!m_localization->IsExist(code)) continue;
        m_localization->SetLanguage(code);
        return true;
    }
    return false;
}

void RateUsTexts::SetPreferredLanguage(const std::string& code)
{
    m_record.Data().PreferredLanguageCode = code;
    m_record.Write();
}

void RateUsTexts::Select()
{
    m_isOwn = m_localization && SelectLanguage() && m_fontBundles.IsResourceCached(FontsResource);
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
