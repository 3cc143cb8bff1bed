#include "localization/LocalizationFile.h"

#include "engine/Assets.h"
#include "engine/EnumNames.h"
#include "engine/Type.h"
#include "localization/LocalizationReport.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace localization
{

bool LocalizationFile::HasCode(std::string_view code) const
{
    return std::ranges::find(LanguageCodes, code) != LanguageCodes.end();
}

std::optional<LocalizationTable> LocalizationFile::CreateData() const
{
    LocalizationTable table;
    persistence::Outcome outcome;
    try
    {
        outcome = Form == Kind::LocalizationTextFile ? ReadJsonTexts(Read(), table)
                                                     : ReadStoredTexts(Read(), table);
    }
    catch (const std::exception& error)
    {
        outcome = persistence::Outcome::Failed(error.what());
    }
    if (outcome) return table;

    ReportException(FileCode, native_bridge::HandledExceptionReason::parse_error,
        std::string(engine::NameOf(Form)), outcome.Error());
    return {};
}

LocalizationFile MakeTextFile(std::string_view codes, std::string fileCode, std::function<std::string()> read)
{
    LocalizationFile file;
    for (const std::string_view code : engine::SplitList(codes))
        file.LanguageCodes.emplace_back(code);
    if (file.LanguageCodes.empty()) file.LanguageCodes.emplace_back();
    file.FileCode = std::move(fileCode);
    file.Read = std::move(read);
    return file;
}

LocalizationFiles LoadGameLanguages()
{
    const auto settings = nlohmann::json::parse(engine::ReadAsset("settings/languages.json"));
    LocalizationFiles files;
    files.UseHindu = settings.at("useHindu");
    files.UseHijriCalendar = settings.at("useHijriCalendar");
    for (const auto& entry : settings.at("files"))
    {
        LocalizationFile& file = files.Files.emplace_back();
        file.Form = LocalizationFile::Kind::LocalizationTextSdfFile;
        for (const auto& language : entry.at("languages"))
        {
            const auto& added = file.Languages.emplace_back(LocalizationLanguage{
                language.at("code"), language.value("country", ""), language.value("script", "")});
            file.LanguageCodes.push_back(added.ToText());
        }
        file.IsArabic = entry.value("isArabic", false);
        file.IsDefault = entry.value("isDefault", false);
        file.FileCode = entry.at("file");
        file.Read = [name = file.FileCode] { return engine::ReadAsset("texts/" + name + ".bytes"); };
    }
    return files;
}

} // namespace localization
