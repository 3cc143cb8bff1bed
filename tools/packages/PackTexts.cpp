#include "PackTexts.h"

#include "engine/Assets.h"
#include "localization/LocalizationData.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <set>
#include <stdexcept>

namespace packages
{

void PackTexts(Package& package, const std::string& languages)
{
    auto list = nlohmann::json::parse(engine::ReadAsset("settings/languages.json"));
    auto& packed = list["files"];
    std::set<std::string> english;
    for (auto& language : std::exchange(packed, nlohmann::json::array()))
    {
        const std::string name = "Text_" + language["file"].get<std::string>();
        const auto file = package.Files.find(name + ".json");
        if (file == package.Files.end()) continue;

        localization::LocalizationData data;
        std::set<std::string> keys;
        const auto texts = nlohmann::ordered_json::parse(file->second);
        for (const auto& [key, text] : texts.items())
        {
            data.LocalizationList.push_back({key, text.get<std::string>()});
            keys.insert(key);
        }
        if (packed.empty()) english = keys;
        if (keys != english)
            throw std::runtime_error(fmt::format("{} has other texts than the English one", file->first));

        file->second = persistence::ToJson(data);
        language["file"] = name;
        packed.push_back(language);
    }
    if (!packed.empty()) package.Files[languages + ".json"] = list.dump();
}

} // namespace packages
