#pragma once

#include "localization/LocalizationFile.h"
#include "persistence/records/Json.h"

namespace localization
{

/// For tests: with these texts.
inline LocalizationFile MakeTextFile(std::string_view codes, const LocalizationTable& texts)
{
    LocalizationData data;
    for (const auto& [key, text] : texts)
        data.LocalizationList.push_back({key, text});
    const std::string name(codes.substr(0, codes.find(',')));
    return MakeTextFile(codes, name, [json = persistence::ToJson(data)] { return json; });
}

} // namespace localization
