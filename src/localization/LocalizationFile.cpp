#include "localization/LocalizationFile.h"

#include "core/bundles/BundleText.h"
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

namespace
{

LocalizationFiles ReadLanguages(const std::string& json, LocalizationFile::Kind form,
    const std::function<std::function<std::string()>(const std::string& file)>& reader)
{
    const auto settings = nlohmann::json::parse(json);
    LocalizationFiles files;
    files.UseHindu = settings.value("useHindu", false);
    files.UseHijriCalendar = settings.value("useHijriCalendar", false);
    for (const auto& entry : settings.at("files"))
    {
        LocalizationFile& file = files.Files.emplace_back();
        file.Form = form;
        for (const auto& language : entry.at("languages"))
        {
            const auto& added = file.Languages.emplace_back(LocalizationLanguage{
                language.at("code"), language.value("country", ""), language.value("script", "")});
            file.LanguageCodes.push_back(added.ToText());
        }
        file.IsArabic = entry.value("isArabic", false);
        file.IsDefault = entry.value("isDefault", false);
        file.FileCode = entry.at("file");
        file.Read = reader(file.FileCode);
    }
    return files;
}

} // namespace

LocalizationFiles LoadGameLanguages()
{
    return ReadLanguages(engine::ReadAsset("settings/languages.json"),
        LocalizationFile::Kind::LocalizationTextSdfFile,
        [](const std::string& file)
        { return [file] { return engine::ReadAsset("texts/" + file + ".bytes"); }; });
}

std::optional<LocalizationFiles> LoadLanguages(core::ContentBundle& bundle, std::string_view name)
{
    const auto reader = [&](const std::string& file)
    {
        const auto text = bundle.Load<std::string>(file);
        if (!text) throw std::runtime_error(fmt::format("There is no {}", file));
        return [text = *text] { return text; };
    };
    return core::ReadBundleText(bundle, name,
        [&](const std::string& json)
        { return ReadLanguages(json, LocalizationFile::Kind::LocalizationTextFile, reader); });
}

} // namespace localization
