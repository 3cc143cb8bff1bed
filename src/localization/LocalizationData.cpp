#include "localization/LocalizationData.h"

#include "persistence/records/Container.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>

namespace localization
{

using persistence::Outcome;

namespace
{

Outcome FillTable(LocalizationData data, LocalizationTable& table)
{
    for (LocalizationItem& item : data.LocalizationList)
    {
        if (!item.Key) return Outcome::Failed("A text has no key");
        const auto [place, isNew] = table.emplace(*item.Key, std::move(item.Value));
        if (!isNew) return Outcome::Failed(fmt::format("The key \"{}\" is there twice", *item.Key));
    }
    return {};
}

} // namespace

Outcome ReadJsonTexts(std::string_view file, LocalizationTable& table)
{
    LocalizationData data;
    const Outcome outcome = persistence::FromJson(file, data);
    return outcome ? FillTable(std::move(data), table) : outcome;
}

Outcome ReadStoredTexts(std::string_view file, LocalizationTable& table)
{
    LocalizationData data;
    const platform::BytesView bytes(reinterpret_cast<const std::uint8_t*>(file.data()), file.size());
    if (!persistence::DeserializeContainer(bytes, data))
        return Outcome::Failed("Can't deserialize bytes with vell serializer");
    return FillTable(std::move(data), table);
}

} // namespace localization
