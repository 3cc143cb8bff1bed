#include "PackTexts.h"

#include "localization/LocalizationData.h"
#include "persistence/records/Json.h"

#include <nlohmann/json.hpp>

namespace packages
{

void PackTexts(Package& package)
{
    for (auto& [path, file] : package.Files)
    {
        if (!path.starts_with("Text_")) continue;

        localization::LocalizationData data;
        const auto texts = nlohmann::ordered_json::parse(file);
        for (const auto& [key, text] : texts.items())
            data.LocalizationList.push_back({key, text.get<std::string>()});
        file = persistence::ToJson(data);
    }
}

} // namespace packages
