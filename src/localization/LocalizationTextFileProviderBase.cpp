#include "localization/LocalizationTextFileProviderBase.h"

#include "engine/Strings.h"

#include <algorithm>

namespace localization
{

namespace
{

const std::string NoCode;

constexpr int NoRank = 5;

/// 0 is best.
int RankOf(const LocalizationLanguage& offered, const LocalizationLanguage& wanted)
{
    if (offered == wanted) return 0;
    if (offered.Code.empty() || offered.Code != wanted.Code) return NoRank;
    if (!offered.Script.empty() && offered.Script == wanted.Script) return 1;
    if (!offered.Country.empty() && offered.Country == wanted.Country) return 2;
    return offered.Country.empty() && offered.Script.empty() ? 3 : 4;
}

/// The main code of the file that lists a code; else of one whose main code begins with it.
std::optional<std::string> ParseLanguageCode(
    std::string_view code, const std::vector<LocalizationFile>& files)
{
    const auto listed = [&](const LocalizationFile& file) { return file.HasCode(code); };
    const auto begun = [&](const LocalizationFile& file)
    { return engine::ToLowerCase(file.LanguageCode()).starts_with(code); };

    auto found = std::ranges::find_if(files, listed);
    if (found == files.end()) found = std::ranges::find_if(files, begun);
    if (found == files.end()) return {};
    return found->LanguageCode();
}

} // namespace

const LocalizationFile* SelectPreferredFile(
    const LocalizationLanguage& language, const std::vector<LocalizationFile>& files)
{
    const LocalizationFile* best = nullptr;
    int bestRank = NoRank - 1;
    for (const LocalizationFile& file : files)
        for (const LocalizationLanguage& offered : file.Languages)
            if (const int rank = RankOf(offered, language); rank <= bestRank)
            {
                bestRank = rank;
                best = &file;
            }
    return best;
}

const std::string* LocalizationTextFileProviderBase::TryGetValue(std::string_view key) const
{
    const auto found = m_table.find(key);
    return found == m_table.end() ? nullptr : &found->second;
}

const std::string& LocalizationTextFileProviderBase::GetActualCode() const
{
    return m_actual ? m_actual->LanguageCode() : NoCode;
}

std::string LocalizationTextFileProviderBase::GetActualLanguage() const
{
    return m_actual && !m_actual->Languages.empty() ? m_actual->Languages.front().Code : std::string();
}

const std::string& LocalizationTextFileProviderBase::GetActualFileCode() const
{
    return m_actual ? m_actual->FileCode : NoCode;
}

const std::string& LocalizationTextFileProviderBase::GetDefaultCode() const
{
    const LocalizationFile* file = FindDefault();
    return file ? file->LanguageCode() : NoCode;
}

void LocalizationTextFileProviderBase::SetActualLocalization(std::string_view code)
{
    if (!code.empty() && code != GetActualCode()) ParseLanguageCodes({std::string(code)});
}

void LocalizationTextFileProviderBase::ParseLanguages(const std::vector<LocalizationLanguage>& languages)
{
    if (TrySetLanguages(languages)) return;
    if (const LocalizationFile* file = FindDefault()) TrySetLanguages(file->Languages);
}

void LocalizationTextFileProviderBase::ParseLanguageCodes(const std::vector<std::string>& codes)
{
    for (const std::string& code : codes)
    {
        const auto known = FixCode(code);
        if (HasFontForCode(known) && known && TrySetCode(*known)) return;
    }
    TrySetCode(GetDefaultCode());
}

const LocalizationFile* LocalizationTextFileProviderBase::FindDefault() const
{
    const auto found = std::ranges::find(Files(), true, &LocalizationFile::IsDefault);
    return found == Files().end() ? nullptr : &*found;
}

std::optional<std::string> LocalizationTextFileProviderBase::FixCode(std::string_view code) const
{
    const FormattedLangCode formatted(code);
    const auto known = ParseLanguageCode(formatted.Text, Files());
    return known ? known : ParseLanguageCode(formatted.Language, Files());
}

bool LocalizationTextFileProviderBase::TrySetLanguages(const std::vector<LocalizationLanguage>& languages)
{
    return std::ranges::any_of(languages,
        [this](const LocalizationLanguage& language)
        {
            const LocalizationFile* file = SelectPreferredFile(language, Files());
            return file && HasFontForCode(file->LanguageCode()) && TrySetLanguage(*file);
        });
}

bool LocalizationTextFileProviderBase::TrySetCode(std::string_view code)
{
    return std::ranges::any_of(
        Files(), [&](const LocalizationFile& file) { return file.HasCode(code) && TrySetLanguage(file); });
}

bool LocalizationTextFileProviderBase::TrySetLanguage(const LocalizationFile& file)
{
    auto table = file.CreateData();
    if (!table) return false;

    m_table = std::move(*table);
    m_actual = &file;
    return true;
}

} // namespace localization
