#pragma once

#include "persistence/Outcome.h"
#include "persistence/records/Fields.h"

#include <map>
#include <string_view>

namespace localization
{

struct LocalizationItem
{
    std::optional<std::string> Key;
    std::string Value;

    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<persistence::Field<1, &LocalizationItem::Key>,
        persistence::Field<2, &LocalizationItem::Value>>;
};

/// What a file with the texts of a language holds, as JSON or as a container.
struct LocalizationData
{
    std::vector<LocalizationItem> LocalizationList;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<persistence::Field<1, &LocalizationData::LocalizationList>>;
};

/// Texts by their keys.
using LocalizationTable = std::map<std::string, std::string, std::less<>>;

// A key that is there twice, or missing, fails the whole file: the table is then of no use.
persistence::Outcome ReadJsonTexts(std::string_view file, LocalizationTable& table);
persistence::Outcome ReadStoredTexts(std::string_view file, LocalizationTable& table);

} // namespace localization
