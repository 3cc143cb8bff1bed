/*
 * Builds a theme setting from a JSON text in a bundle. The parsing is a callback for
 * ReadBundleText and reports bad content by throwing, so a half-filled setting is never returned.
 */
#include "themes/ThemeSettings.h"

#include "core/bundles/BundleText.h"
#include "engine/Type.h"

#include <nlohmann/json.hpp>

namespace themes
{

std::optional<ThemeSetting> LoadThemeSetting(core::ContentBundle& bundle, std::string_view name)
{
    const auto read = [&](const std::string& text)
    {
        using Values = std::map<std::string, nlohmann::json>;
        const auto json = nlohmann::json::parse(text);
        // A kind that the text lacks gives an empty map, so colours, sprites and states may each
        // be left out.
        const auto valuesOf = [&](const char* kind) { return json.value(kind, Values()); };
        ThemeSetting setting{json.value("name", "")};
        for (const auto& [key, colour] : valuesOf("colours"))
            setting.Colors[key] = engine::ParseColour(colour.get_ref<const std::string&>());
        for (const auto& [key, sprite] : valuesOf("sprites"))
        {
            const std::string picture = sprite.at("picture");
            const auto found = bundle.Load<engine::Sprite>(picture);
            // One missing picture gives up the whole setting, not just this sprite.
            if (!found) throw std::runtime_error(fmt::format("There is no picture {}", picture));
            setting.Sprites[key] = {*found, sprite.value("ppuMultiplier", 1.f)};
        }
        for (const auto& [key, state] : valuesOf("states"))
            setting.States[key] = state.get<bool>();
        return setting;
    };
    return core::ReadBundleText(bundle, name, read);
}

} // namespace themes
