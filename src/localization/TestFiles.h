#pragma once

#include "localization/LocalizationFile.h"
#include "persistence/records/Json.h"

namespace localization
{

/// For tests: a module's file, whose codes are parted by commas.
inline LocalizationFile MakeTextFile(const std::string& codes, const LocalizationTable& texts)
{
    LocalizationData data;
    for (const auto& [key, text] : texts)
        data.LocalizationList.push_back({key, text});
    LocalizationFile file;
    for (std::size_t begin = 0; begin <= codes.size(); begin = file.LanguageCodes.back().size() + begin + 1)
        file.LanguageCodes.push_back(codes.substr(begin, codes.find(',', begin) - begin));
    file.FileCode = file.LanguageCode();
    file.Read = [json = persistence::ToJson(data)] { return json; };
    return file;
}

} // namespace localization
