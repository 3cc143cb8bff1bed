#pragma once

#include "localization/LocalizationData.h"
#include "localization/LocalizationLanguage.h"

#include <functional>
#include <optional>

namespace core
{
class ContentBundle;
}

namespace localization
{

/// The texts of one language.
struct LocalizationFile
{
    /// Reports name the kind.
    enum class Kind
    {
        LocalizationTextSdfFile, ///< the game's own, as a container
        LocalizationTextFile,    ///< what modules bring along, as JSON
    };

    Kind Form = Kind::LocalizationTextFile;
    std::vector<LocalizationLanguage> Languages;
    /// All that it is known by; the first one is its own.
    std::vector<std::string> LanguageCodes;
    /// Written from right to left, with letters that join.
    bool IsArabic = false;
    bool IsDefault = false;
    /// The name of the stored file.
    std::string FileCode;
    std::function<std::string()> Read;

    const std::string& LanguageCode() const { return LanguageCodes.front(); }
    bool HasCode(std::string_view code) const;
    /// Read anew each time. A file that can't be read is reported, and there are none.
    std::optional<LocalizationTable> CreateData() const;
};

/// What a module brings along. Its codes are parted by commas, and the first one is its own.
LocalizationFile MakeTextFile(
    std::string_view codes, std::string fileCode, std::function<std::string()> read);

/// Languages to choose from, in order of precedence.
struct LocalizationFiles
{
    std::vector<LocalizationFile> Files;
    /// Arabic texts have digits of their own.
    bool UseHindu = false;
    bool UseHijriCalendar = false;
};

/// As `assets/settings/languages.json` lists the game's own.
LocalizationFiles LoadGameLanguages();
/// The languages that a bundle brings along: `name` lists them in the same form, and each file is a text of
/// the bundle. They go on working when it is closed. None when the list is missing or damaged.
std::optional<LocalizationFiles> LoadLanguages(core::ContentBundle& bundle, std::string_view name);

} // namespace localization
