#include "localization/LocalizationController.h"

#include "core/ArabicSupport.h"
#include "engine/canvas/TextLanguage.h"

#include <algorithm>
#include <ranges>

namespace localization
{

namespace
{

constexpr std::ptrdiff_t AllOfEach = std::numeric_limits<std::ptrdiff_t>::max();

template <class T>
std::vector<T> Gather(const std::vector<LocalizationFile>& files, std::vector<T> LocalizationFile::*list,
    std::ptrdiff_t mostOfEach)
{
    std::vector<T> all;
    for (const LocalizationFile& file : files)
        std::ranges::copy(file.*list | std::views::take(mostOfEach), std::back_inserter(all));
    return all;
}

} // namespace

void LocalizationControllerBase::Initialize()
{
    if (!std::exchange(m_isInitialized, true)) LanguageChanged();
}

std::string LocalizationControllerBase::GetMainValue(std::string_view key) const
{
    const std::string* text = m_provider->TryGetValue(key);
    return text ? *text : std::string();
}

std::string LocalizationControllerBase::GetValueByKey(std::string_view key) const
{
    const std::string* text = m_provider->TryGetValue(key);
    if (!text) text = m_additional.TryGetValueByKey(key);
    return text ? *text : std::string();
}

std::string LocalizationControllerBase::GetValueByKey(
    std::string_view key, std::string_view type, Fallback fallback) const
{
    if (const std::string* text = m_additional.TryGetValueByKey(key, type)) return *text;
    return fallback == Fallback::MainTexts ? GetMainValue(key) : std::string();
}

void LocalizationControllerBase::SetLanguage(const std::string& languageCode)
{
    if (languageCode.empty() || languageCode == GetActual()) return;

    m_provider->SetActualLocalization(languageCode);
    m_additional.SetLanguageCode(languageCode);
    LanguageChanged();
}

bool LocalizationControllerBase::IsExist(std::string_view code) const
{
    return std::ranges::any_of(
        m_provider->Files(), [&](const LocalizationFile& file) { return file.HasCode(code); });
}

std::vector<std::string> LocalizationControllerBase::GetLanguagesList() const
{
    return Gather(m_provider->Files(), &LocalizationFile::LanguageCodes, AllOfEach);
}

std::vector<std::string> LocalizationControllerBase::GetLanguagesListUnique() const
{
    return Gather(m_provider->Files(), &LocalizationFile::LanguageCodes, 1);
}

std::vector<LocalizationLanguage> LocalizationControllerBase::GetLanguages() const
{
    return Gather(m_provider->Files(), &LocalizationFile::Languages, AllOfEach);
}

std::vector<LocalizationLanguage> LocalizationControllerBase::GetLanguagesUnique() const
{
    return Gather(m_provider->Files(), &LocalizationFile::Languages, 1);
}

std::vector<std::string> LocalizationControllerBase::GetAllFileCodes() const
{
    std::vector<std::string> names;
    std::ranges::transform(m_provider->Files(), std::back_inserter(names), &LocalizationFile::FileCode);
    return names;
}

bool LocalizationControllerBase::TryAddAdditionalProvider(AdditionalProvider provider)
{
    return provider && !provider->Files().empty() && m_additional.AddProvider(std::move(provider));
}

void LocalizationController::Initialize()
{
    BecomeInstance();
    LocalizationControllerBase::Initialize();
}

void LocalizationController::LanguageChanged()
{
    engine::TextLanguage::Preparation preparation;
    if (IsArabic())
        preparation = [useHindu = UseHindu()](std::string_view text, bool useHinduIfPossible)
        { return core::ArabicSupport::Fix(text, {.UseHinduNumbers = useHindu && useHinduIfPossible}); };
    engine::Host::Current().State<engine::TextLanguage>().Set(
        Provider().GetActualLanguage(), std::move(preparation));
    LocalizationControllerBase::LanguageChanged();
}

} // namespace localization
